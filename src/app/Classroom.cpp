#include "app/Classroom.h"

#include "data/DataSimple.h"
#include "engine/host/Host.h"
#include "foundation/events/QuillEventName.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {

FIELDS(ClassMessage, Record, user, event)
FIELDS(Classroom, Component, &Classroom::EnterClass, &Classroom::ReceiveTemplateEvent, &Classroom::SyncTemplateEvent,
    &Classroom::QuestionTimeEnd, &Classroom::ChangePageReprot)

static ClassInfo& Class() { return LessonData::instance().ClassLiveMessage.CurClassInfo; }

void Classroom::EnterClass(const std::string& classInfo)
{
    if (const auto read = ReadRecord<ClassInfo>(classInfo, "the class"))
        Class() = *read;
    waiting.clear();
    told.clear();
    KiteEventManager& events = KiteEventManager::Instance(); // forgets everybody between two lessons
    events.UnRegisterEventMessage(QuillEventName::SendTemplateEvent, Bind(this, &Classroom::Tell));
    events.RegisterEventMessage(QuillEventName::SendTemplateEvent, Bind(this, &Classroom::Tell));
}

void Classroom::Tell(EventParams message)
{
    const std::string text = ToJson(*message);
    if (const auto event = ReadRecord<ClassInEvent>(text, QuillEventName::SendTemplateEvent))
        told.insert(ToJson(*event)); // as it will be when it comes back
    Host::Call("currentActivity", QuillEventName::SendTemplateEvent, text);
}

// ---- From the class

void Classroom::ReceiveTemplateEvent(const std::string& message)
{
    Take(QuillEventName::ReceiveTemplateEvent, message);
}
void Classroom::SyncTemplateEvent(const std::string& message) { Take(QuillEventName::SyncTemplateEvent, message); }
void Classroom::QuestionTimeEnd(const std::string& message) { Take(QuillEventName::QuestionTimeEnd, message); }
void Classroom::ChangePageReprot(const std::string& message) { Take(QuillEventName::ChangePageReprot, message); }

static Ptr<BaseUI> Question()
{
    const Ptr<UIBaseManager> screens = UIBaseManager::Instance();
    return screens ? screens->QuestionOnStage() : nullptr;
}

void Classroom::Take(const char* name, const std::string& message)
{
    const auto read = ReadRecord<ClassMessage>(message, name);
    if (!read || !read->user)
        return QuillDebug::LogError(Format("{0}: nobody has sent it", name));
    // The class tells us what we have said ourselves; and, to somebody who comes back, what he had said before.
    if (read->event && read->user->EqualTo(Class().user) && told.contains(ToJson(*read->event)))
        return;
    const auto content = read->event ? read->event->GetContent() : std::nullopt;
    if (content && content->name == StartEventParams::ThisClass().Name() && !read->user->IsTeacher())
        return QuillDebug::LogError("only a teacher starts a question");
    const Ptr<BaseUI> question = Question();
    waiting.push_back({ name, read->event, question ? question->ShownData() : nullptr });
}

// Some kinds of question are named by their number, others by their id.
static bool IsAbout(const ClassInEvent& event, const Shared<DataBase>& question)
{
    const Shared<DataSimple> asked = question ? question->CurrentQuestion() : nullptr;
    return asked && (event.qId == asked->QNum || event.qId == asked->QId);
}

void Classroom::EveryFrame()
{
    for (size_t i = 0; i < waiting.size();) {
        const Ptr<BaseUI> question = Question();
        const Waiting message = waiting[i];
        if (!question || question != UIBaseManager::Instance()->Stack().back()
            || (message.event && !IsAbout(*message.event, question->ShownData()))) {
            ++i;
            continue;
        }
        waiting.erase(waiting.begin() + ptrdiff_t(i));
        if (message.event || message.found == question->ShownData()) // else that one is over
            Send(message.name, message.event);
    }
}

}
