#pragma once
#include "questions/reading/ReadFollowBase.h"
#include "speech/VoiceResult.h"

namespace QuillbayTemplate {

class ReadFollowCtrlPanel;
enum class RecordType;

// The questions of lessons that are read aloud: a picture, a character, a word, a sentence, or some of them. What is
// shown and heard stands in the templates. The recording starts when the text has been heard; two buttons let it be
// heard again, and end the recording.
class StoryReadFollowUI : public ReadFollowBase {
    HAS_FIELDS
public:
    Ptr<Image> Icon; // the picture of what is read
    float iconHeight = 0; // the picture is this high, and as wide as its shape wants; 0: in its frame
    Ptr<Text> ShowText; // what is to be read
    bool readsQuestion = false; // the question is read, and its words that were read well are marked; else the answer
    bool picturesForWords = false; // the text is shown only where there is no picture
    Ptr<Image> Bg; // the card of a word, or of a single character
    bool showsProgress = true;

    using ReadFollowBase::InitUI;
    void InitUI(Shared<QuillbayTemplate::DataBase> data) override;
    void RegisterEventMessage() override;

protected:
    void Build() override;

private:
    std::string TextToRead() const;
    void ShowPicture();
    void ShowWords();
    void ShowResultData();

    RecordCharacter QuestionCharacter;
};

// The current layout: the pupil starts the recording itself, and has its stars before it hears itself.
class NewStoryReadFollowUI : public StoryReadFollowUI {
    HAS_FIELDS
public:
    Ptr<QuillbayTemplate::ReadFollowCtrlPanel> ReadFollowCtrlPanel;

    void OpenSound(bool isOpen) override;
    void OpenMicroIphone(bool isOpen) override;
    void OpenRecordPlay(bool isOpen) override;

    Task<> StartPlaySound(std::string audioName) override { return PlayStartFunc(std::move(audioName)); }
    Task<> PlayStartFunc(std::string audioName) override;
    Task<> PlayRecord() override;
    Task<> TryReadOver() override;

protected:
    void Build() override;

private:
    void OnSound(bool canClick);
    void OnMicrophone(RecordType type);
};

}
