#pragma once
#include "launch/ClassLiveMessage.h"
#include "screens/stack/EventParams.h"

#include <set>

namespace QuillbayTemplate {

// What happened in the class, and who did it.
struct ClassMessage : Record {
    HAS_FIELDS
    Shared<UserInfo> user;
    Shared<ClassInEvent> event; // when somebody's screen tells of it
};

// The way between our screens and the live class, which the host app takes part in: what the screens tell goes to the
// host as "SendTemplateEvent", and what comes from there is told to them. Messages about a question that is not on the
// stage yet wait for it: not all come to it at the same moment. One that names no question is about the one that it
// finds.
class Classroom : public Component {
    HAS_FIELDS
public:
    void EnterClass(const std::string& classInfo); // for each lesson: which class, and who we are there

    void ReceiveTemplateEvent(const std::string& message);
    void SyncTemplateEvent(const std::string& message);
    void QuestionTimeEnd(const std::string& message);
    void ChangePageReprot(const std::string& message);

    void EveryFrame() override;

private:
    void Take(const char* name, const std::string& message);
    void Tell(EventParams message);

    struct Waiting {
        const char* name;
        Shared<ClassInEvent> event;
        Shared<DataBase> found; // the question at that moment
    };
    List<Waiting> waiting;
    std::set<std::string> told; // by us, in this class
};

}
