#pragma once
#include "lesson/QuestionBaseUI.h"

namespace QuillbayTemplate {

class Film;
class VideoLogic;
struct DataVideo;
struct VideoEventParams;

// The film of the older layout. Where a question is due, its background covers the film, and that one's own screen
// comes.
class VideoUI : public QuestionBaseUI {
    HAS_FIELDS
public:
    Ptr<QuillbayTemplate::Film> Film;

    using QuestionBaseUI::InitUI;
    void InitUI(Shared<QuillbayTemplate::DataBase> video) override;
    Task<> PlayStartAudio() override; // the film begins
    bool IsNeedStayInStack() const override; // until the lesson has gone on
    void RegisterEventMessage() override;
    void EveryFrame() override;

private:
    void ResumeVideo(Shared<VideoEventParams> place);
    void ShowQuestion(bool isOn);
    void StartNextQuestion();
    Task<> Leave();

    Shared<DataVideo> _dataVideo;
    Ptr<VideoLogic> _logic;
    bool _pauseVideo = false; // a question is on
    int _nextIndex = 0;
    bool isLeaving = false;
};

}
