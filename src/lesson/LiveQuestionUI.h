#pragma once
#include "data/DataSimple.h"
#include "lesson/QuestionBaseUI.h"
#include "screens/stack/EventParams.h"

namespace QuillbayTemplate {

// A question screen's part in a live class, where the screens of teacher and pupils stay in step: what happens here is
// told to the others as a message on the event bus, and theirs arrive there.
class LiveQuestionUI : public QuestionBaseUI {
    HAS_FIELDS
public:
    Shared<DataSimple> SimpleData; // the question, if it is a simple one
    int randomSeed = 0; // everybody shuffles with it
    bool isOver = false; // its end has been reported

    void SendStartEvent();
    void SendSoundBtnEvent();

    // The state of the screen, for those that can be shown in it.
    virtual Shared<TemplateMirror> GetTemplateMirrorStr() { return nullptr; }
    virtual void SetTemplateMirrorStr(Shared<TemplateMirror>) { }

    // What the others did.
    virtual void OnReceiveTemplateEvent(Shared<ClassInEvent> message); // any of the following
    virtual void ReceivedStartBtn(Shared<StartEventParams>) { }
    virtual void ReceivedClickOptionEvent(Shared<ClickOptionEventParams>) { }
    virtual void ReceivedSoundBtnEvent(Shared<SoundBtnEventParams>) { SetSoundBtEvent(); }
    virtual void OnTemplateEvent(const std::string&, const std::string&) { } // any message: its name and its JSON

    virtual void SetSoundBtEvent() { } // the sound button was pressed, here or there
    virtual void SendReportData() { } // the question has ended for all
    virtual void QuestionTimeEnd(); // the classroom's clock ends the question
    virtual void ChangePageReprotData(); // the classroom turns the page, which ends the question
    virtual void SendEndedEvent(int) { } // for those who tell the others, with their state

    void RegisterEventMessage() override;

protected:
    void SendMessage(const Record& content, TopicEventSate state, Shared<TemplateMirror> mirror, bool isRecord = true);
    virtual int64_t LiveQuestionId() const { return SimpleData->QId; } // as the messages name the question

private:
    void OnSyncTemplateEvent(Shared<ClassInEvent> message);
    void ReceivedTemEnded(const char* reason);
};

}
