#include "lesson/LiveQuestionUI.h"

#include "foundation/events/QuillEventName.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(LiveQuestionUI, QuestionBaseUI)

void LiveQuestionUI::RegisterEventMessage()
{
    QuestionBaseUI::RegisterEventMessage();
    Listen(this, QuillEventName::ReceiveTemplateEvent, &LiveQuestionUI::OnReceiveTemplateEvent);
    Listen(this, QuillEventName::SyncTemplateEvent, &LiveQuestionUI::OnSyncTemplateEvent);
    Listen(this, QuillEventName::QuestionTimeEnd, &LiveQuestionUI::QuestionTimeEnd);
    Listen(this, QuillEventName::ChangePageReprot, &LiveQuestionUI::ChangePageReprotData);
}

// ---- To the others

void LiveQuestionUI::SendMessage(
    const Record& content, TopicEventSate state, Shared<TemplateMirror> mirror, bool isRecord)
{
    const auto message = std::make_shared<ClassInEvent>(ToJson(content), false);
    message->qId = LiveQuestionId();
    message->IsRecord = isRecord;
    message->qName = SimpleData->Title;
    message->TopicState = int(state);
    message->TemplateMirror = std::move(mirror);
    Send(QuillEventName::SendTemplateEvent, message);
}

void LiveQuestionUI::SendStartEvent()
{
    QuillDebug::Log(Format("游戏开始 seed = {0}", randomSeed));
    StartEventParams start;
    start.seed = randomSeed;
    SendMessage(start, TopicEventSate::TopicStateStart, GetTemplateMirrorStr());
}

void LiveQuestionUI::SendSoundBtnEvent() { SendMessage(SoundBtnEventParams(), TopicEventSate::TopicStateIn, nullptr); }

// ---- From the others

void LiveQuestionUI::OnReceiveTemplateEvent(Shared<ClassInEvent> message)
{
    const std::optional<ClassInEvent::Content> content = message ? message->GetContent() : std::nullopt;
    if (!content)
        return;
    const auto& [kind, text] = *content;
    if (kind == StartEventParams::ThisClass().Name())
        ReceivedStartBtn(ReadRecord<StartEventParams>(text));
    else if (kind == ClickOptionEventParams::ThisClass().Name())
        ReceivedClickOptionEvent(ReadRecord<ClickOptionEventParams>(text));
    else if (kind == SoundBtnEventParams::ThisClass().Name()) {
        QuillDebug::Log("接收到 soundBtn");
        ReceivedSoundBtnEvent(ReadRecord<SoundBtnEventParams>(text));
    }
    OnTemplateEvent(kind, text);
}

void LiveQuestionUI::OnSyncTemplateEvent(Shared<ClassInEvent> message)
{
    const Shared<TemplateMirror> theirs = message ? message->TemplateMirror : nullptr;
    if (!theirs || theirs->Mirror.empty())
        return;
    QuillDebug::Log("OnSyncTemplateEvent-------------templateMirror===" + theirs->Mirror);
    const Shared<TemplateMirror> ours = GetTemplateMirrorStr();
    if (!ours || ours->Mirror != theirs->Mirror)
        SetTemplateMirrorStr(theirs);
}

void LiveQuestionUI::QuestionTimeEnd()
{
    QuillDebug::Log("拖拽游戏结束 —— 接受到QuestionTimeEnd -- 上报数据");
    ReceivedTemEnded("QuestionTimeEnd");
    SendEndedEvent(0);
}

void LiveQuestionUI::ChangePageReprotData()
{
    QuillDebug::Log("QSimpleBaseUI —— 接受到ChangePageReprotData -- 上报数据");
    ReceivedTemEnded("ChangePageReprotData");
}

void LiveQuestionUI::ReceivedTemEnded(const char* reason)
{
    if (isOver)
        return QuillDebug::Log(Format("已经上报过了，{0}", reason));
    QuillDebug::Log(Format("QSimpleBaseUI 结束标志：{0}", reason));
    SendReportData();
}

}
