#pragma once
#include "engine/motion/Ease.h"
#include "engine/ui/AlphaGroup.h"
#include "questions/reading/ReadFollowBase.h"

namespace QuillbayTemplate {

class PreviewFlashCardUI;
class ShowIconCtrl;
class SpineAniPlayCtrl;

// One large flash card at a time: it is heard, turns, and is heard again. Then the next one comes by itself, or it is
// the pupil's turn: to read it aloud if that is wanted, and to say when it has seen enough.
class FlashCardReadFollowUI final : public ReadFollowBase {
    HAS_FIELDS
public:
    Ptr<Node> CardParent, Card; // holds the card on show; the original of one
    Ptr<Node> TsBg; // behind it, when it is to be read aloud
    Ptr<AlphaGroup> CtrlPanelCanvasGroup; // the buttons below it; those that are not wanted are hidden
    Ptr<Button> PlaySoundBtn, ReadFollowSoundBtn; // one of them is the sound button: beside a microphone it is quiet
    Ptr<Button> LastCardBtn, NextCardBtn;
    Ptr<Button> StartRecordBtn; // it also ends the recording
    Ptr<Node> RecordPanel; // what belongs to it
    Ptr<SpineAniPlayCtrl> Microphone;
    Ptr<Image> RecordProgress; // the time that is left
    Ptr<Button> StopThisQuestionBtn; // it was seen enough
    Curve MoveOutCurve, MoveInCurve;

    Ptr<ShowIconCtrl> ShowIconCtrl; // the card on show

    void SetUiType(bool isReadFollow, bool isFunModule, Ptr<PreviewFlashCardUI> baseUi); // before each InitUI
    Task<> PlayStartAudio() override { return PlaySimpleProcess(); }
    void WhenDisabled() override;

    void OpenMicroIphone(bool isOpen) override;
    void EnableSoundUi(bool isEnable) override;
    void EnableMicroIphone(bool isEnable) override;
    Task<> PlayRecord() override;
    void AppCallIn() override;
    Task<> StartPlaySound(std::string) override; // the reading begins anew
    void SetSoundBtEvent() override;

protected:
    void Build() override;
    Ptr<QuillbayTemplate::ReadFollowLogic> FindLogic() override;
    void AutoNext() override;

private:
    Ptr<QuillbayTemplate::ShowIconCtrl> MakeCard();
    void ShowWayBack();

    Task<> PlaySimpleProcess();
    Task<> TurnCard(CancelToken now);
    Task<> Speak(CancelToken now);
    void HitCard();
    Task<> PlayExampleSentence();

    void LastCard() { ChangeNextCard(-1); }
    void NextCard() { ChangeNextCard(1); }
    Task<> ChangeNextCard(int index); // on the way to it; past the last one all are read
    void StopThisQuestion();

    void OnMicrophone();
    Task<> Record();
    void ReportScore();

    Ptr<PreviewFlashCardUI> ParentBaseUI;
    bool IsReadFollow = false; // it is to be read aloud
    bool IsFunModule = false; // the pupil has chosen this card among others
    bool IsPlayChangeOtherAni = false; // the next card is coming
    int NowShowIndex = 0, NowReadFollowNum = 0;
    CancelSource SimpleProcessCts; // what happens by itself ends when the pupil does something
};

}
