#pragma once
#include "data/WriteFollowData.h"
#include "questions/matching/DragUI.h"

namespace engine {
class Sprite;
}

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
struct ClassificationEventParams : BaseEventParams {
    HAS_FIELDS
    std::string Name = "ClassificationEventParams";
    Shared<OptionData> DragingOptionData;
    int GoalId = 0; // of the group that it is dragged to
    DropPosition Pos;
};
struct QuestionEnd : Record {
    HAS_FIELDS
    int64_t qId = 0;
    std::string qName;
    int qStatus = 0; // 1: all words have found their places
};

// The place of a word.
class EmptyWordItem final : public Component {
    HAS_FIELDS
public:
    Ptr<Image> ground; // that the question brings
    Ptr<Text> fullStop; // behind the last word
};

// A class puts words into their order, in step: the teacher starts, and what is dropped on one screen is dropped on
// all. Whoever plays alone starts for himself.
class DragSortUI : public DragUI {
    HAS_FIELDS
public:
    Ptr<QuillbayTemplate::StartPanel> StartPanel;
    Ptr<Image> QuestionIcon; // on a paper of its own, from the start on

    DragSortUI() { SetUseProgress(false); }
    DragSortLogic& Logic() const;
    virtual bool HasBegun() const { return initSeed.has_value(); } // the words can be dragged

    Task<> PlayStartAudio() override; // not before the class starts
    Task<> PlayStemAudio() override;
    Task<> PlaySuccessSound() override;
    Task<> PlayErrorSound() override;
    void OnStartBtn() override;
    void OnDrop(Ptr<DragItem> item, Ptr<Node> place) override;

    void ReceivedStartBtn(Shared<StartEventParams> start) override { Begin(start->seed); }
    void OnReceiveTemplateEvent(Shared<ClassInEvent> message) override;
    void OnTemplateEvent(const std::string& name, const std::string& json) override;
    void SendReportData() override;
    void SendEndedEvent(int) override;

protected:
    void Build() override;
    void Begin(int seed);
    virtual Task<> Open(); // the words appear, and the question is asked
    virtual Task<> Leave() { co_return; } // before the end is told
    // By the finger or at another's screen. Silently, nothing is heard of it.
    void Judge(Ptr<DragItem> item, Ptr<Node> place, bool isSilent = false);
    virtual void PutWord(Ptr<DragItem> item, int before); // there it stays, after so many drops elsewhere
    Task<> Placed(bool isSilent); // with the last word the game ends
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
    Ptr<Sprite> OwnPicture(const char* name); // of the question's package, which need not have one
    void Report(); // once
    void SendDrop(const DragItem& item, const Ptr<Node>& place);
    void Hear(const Drop& drop);

    bool isReported = false;
    Shared<ClassInEvent> heard; // the message that is being told
    List<Drop> early; // of a game that has not started here
};

}
