#pragma once
#include "data/DataSimple.h"
#include "foundation/events/EventParams.h"
#include "question/QuestionBaseUI.h"

namespace QuillbayTemplate {

// A question screen's part in a live class, where the screens of teacher and pupils stay in step: what happens here is
// told to the others as a message on the event bus, and theirs arrive there.
class LiveQuestionUI : public QuestionBaseUI {
    HAS_FIELDS
public:
    std::shared_ptr<DataSimple> SimpleData; // the question, if it is a simple one
    int randomSeed = 0; // everybody shuffles with it
    bool isOver = false; // its end has been reported

    void SendStartEvent();
    void SendSoundBtnEvent();

    // The state of the screen, for those that can be shown in it.
    virtual std::shared_ptr<TemplateMirror> GetTemplateMirrorStr() { return nullptr; }
    virtual void SetTemplateMirrorStr(std::shared_ptr<TemplateMirror>) { }

    // What the others did.
    virtual void ReceivedStartBtn(std::shared_ptr<StartEventParams>) { }
    virtual void ReceivedClickOptionEvent(std::shared_ptr<ClickOptionEventParams>) { }
    virtual void ReceivedSoundBtnEvent(std::shared_ptr<SoundBtnEventParams>) { SetSoundBtEvent(); }
    virtual void OnTemplateEvent(const std::string&, const std::string&) { } // any message: its name and its JSON

    virtual void SetSoundBtEvent() { } // the sound button was pressed, here or there
    virtual void SendReportData() { } // the question has ended for all

    void RegisterEventMessage() override;

private:
    void SendMessage(const Record& content, TopicEventSate state, std::shared_ptr<TemplateMirror> mirror);
    void OnReceiveTemplateEvent(std::shared_ptr<ClassInEvent> message);
    void OnSyncTemplateEvent(std::shared_ptr<ClassInEvent> message);
    void ReceivedTemEnded();
};

}
