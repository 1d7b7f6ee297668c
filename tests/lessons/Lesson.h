#pragma once
#include "Harness.h"
#include "TestServer.h"
#include "pupil/Pupil.h"
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {

class LogicMng;

// The player with its packaged files, ready for a lesson.
class LessonTest : public PlayerTest {
protected:
    LessonTest();
    ~LessonTest() override;

    void OpenStage(); // a new screen
    void Start(std::string_view lesson = {}); // its text; none: ten simple questions
    void ReportTo(TestServer& server); // the answers, as in a homework

    bool PlayUntil(const std::function<bool()>& condition, Seconds atMost = 20s);
    void Answer(bool rightly);
    bool AnswerUntil(const std::function<bool()>& condition, Seconds atMost); // all that is asked, rightly
    void PlayToTheEnd(); // of the lesson, all rightly
    // Three fingers are all over the first questions, each of which the lesson leaves in the middle.
    void Interrupt(int questions);
    Ptr<BaseUI> Top() const;
    bool IsOpen(const std::string& uiName) const; // on top

    Own<Pupil> pupil = Make<Pupil>();
};

}
