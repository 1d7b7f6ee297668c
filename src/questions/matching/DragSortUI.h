#pragma once
#include "data/WriteFollowData.h"
#include "questions/matching/DragUI.h"

namespace QuillbayTemplate {

class DragSortLogic;
class StartPanel;

// ---- What the screens of a class tell each other

struct DropPosition : Vp {
    HAS_FIELDS
    float z = 0;
};
struct DragSortEventParams : BaseEventParams {
    HAS_FIELDS
    std::string Name = "DragSortEventParams";
    Shared<OptionData> DragingOptionData, TargetOptionData; // the word, and whose place it was dropped on, if any
    DropPosition Pos; // from the middle of the canvas
};
struct QuestionEnd : Record {
    HAS_FIELDS
    int64_t qId = 0;
    std::string qName;
    int qStatus = 0; // 1: all words have found their places
};

// A class puts words into their order, in step: the teacher starts, and what is dropped on one screen is dropped on
// all. Whoever plays alone starts for himself.
class DragSortUI : public DragUI {
    HAS_FIELDS
public:
    Ptr<QuillbayTemplate::StartPanel> StartPanel;
    Ptr<Image> QuestionIcon; // on a paper of its own

    DragSortUI() { SetUseProgress(false); }
    DragSortLogic& Logic() const;
    virtual bool HasBegun() const { return initSeed.has_value(); } // the words can be dragged

    Task<> PlayStartAudio() override; // not before the class starts
    Task<> PlaySuccessSound() override;
    Task<> PlayErrorSound() override;
    void OnAnswerEnd() override { }
    void OnStartBtn() override;
    void OnDrop(Ptr<DragItem> item, Ptr<Node> place) override;

    void ReceivedStartBtn(Shared<StartEventParams> start) override { Begin(start->seed); }
    void OnReceiveTemplateEvent(Shared<ClassInEvent> message) override;
    void OnTemplateEvent(const std::string& name, const std::string& json) override;
    void SendReportData() override;
    void SendEndedEvent(int) override;

protected:
    void Build() override;
    virtual void Begin(int seed);
    // By the finger or at another's screen. Silently, nothing is heard of it.
    void Judge(Ptr<DragItem> item, Ptr<Node> place, bool isSilent = false);
    void PutWord(Ptr<DragItem> item, int before); // there it stays, after so many drops elsewhere
    bool EndWhenAllArePlaced();
    Ptr<DragItem> FindItem(int word) const; // none when there is no such word

    int64_t LiveQuestionId() const override { return SimpleData->QNum; }

    std::optional<int> initSeed; // with which the class has started
    List<std::string> successes; // as mirrors tell them

private:
    struct Drop {
        Shared<DragSortEventParams> content;
        bool isSilent;
        int seed; // of its game; 0: that does not say
    };
    void DealWords(int seed);
    void SendDrop(const DragItem& item, const Ptr<Node>& place);
    void Hear(const Drop& drop);

    Shared<ClassInEvent> heard; // the message that is being told
    List<Drop> early; // of a game that has not started here
};

}
