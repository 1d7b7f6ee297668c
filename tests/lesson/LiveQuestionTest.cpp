#include "Harness.h"

#include "foundation/events/QuillEventName.h"
#include "lesson/LiveQuestionUI.h"

namespace QuillbayTemplate {
namespace {

struct LiveQuestion : LiveQuestionUI {
    HAS_FIELDS
    std::string calls, state;
    void SetSoundBtEvent() override { calls += "sound "; }
    void ReceivedStartBtn(Shared<StartEventParams> start) override { calls += Format("start {0} ", start->seed); }
    void OnTemplateEvent(const std::string& name, const std::string&) override { calls += name + " "; }
    void SendReportData() override { calls += "report "; }
    Shared<TemplateMirror> GetTemplateMirrorStr() override
    {
        const auto mirror = std::make_shared<TemplateMirror>();
        mirror->Mirror = state;
        return mirror;
    }
    void SetTemplateMirrorStr(Shared<TemplateMirror> mirror) override { state = mirror->Mirror; }
};
FIELDS(LiveQuestion, LiveQuestionUI)

class LiveQuestionTest : public PlayerTest {
protected:
    ~LiveQuestionTest() override { KiteEventManager::Instance().UnRegisterAllEvent(); }
};

TEST_F(LiveQuestionTest, ScreensTellEachOtherWhatHappens)
{
    const Ptr<LiveQuestion> screen = Scenes::Create("question")->Add<LiveQuestion>();
    screen->SimpleData = std::make_shared<DataSimple>();
    screen->SimpleData->QId = 9;
    screen->randomSeed = 42;
    screen->state = "two of three";

    std::vector<Shared<ClassInEvent>> sent;
    KiteEventManager::Instance().RegisterEventMessage(QuillEventName::SendTemplateEvent,
        On(screen.Get(), [&](EventParams data) { sent.push_back(data.As<ClassInEvent>()); }));
    screen->SendStartEvent();
    screen->SendSoundBtnEvent();
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0]->Data, R"({"Name":"StartEventParams","seed":42})");
    EXPECT_EQ(sent[0]->TemplateMirror->Mirror, "two of three");
    EXPECT_EQ(sent[0]->qId, 9);
    EXPECT_EQ(sent[1]->TopicState, int(TopicEventSate::TopicStateIn));
    EXPECT_FALSE(sent[1]->TemplateMirror);

    // The other side's screen gets the same messages, some of them quoted once more.
    const auto Receive = [&](const std::string& text) {
        Send(QuillEventName::ReceiveTemplateEvent, std::make_shared<ClassInEvent>(text, false));
        return std::exchange(screen->calls, {});
    };
    EXPECT_EQ(Receive(sent[0]->Data), "start 42 StartEventParams ");
    EXPECT_EQ(Receive(R"("{\"Name\":\"SoundBtnEventParams\"}")"), "sound SoundBtnEventParams ");
    EXPECT_EQ(Receive(R"({"Name":"Other"})"), "Other ");
    EXPECT_EQ(Receive(R"(["Name"])"), "");
    Send(QuillEventName::QuestionTimeEnd);
    EXPECT_EQ(screen->calls, "report ");

    screen->state = "one of three";
    Send(QuillEventName::SyncTemplateEvent, sent[0]);
    EXPECT_EQ(screen->state, "two of three");
}

}
}
