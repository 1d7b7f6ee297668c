#pragma once
#include "engine/core/Task.h"
#include "engine/scene/Node.h"

namespace QuillbayTemplate {

using namespace engine;

class QSimpleBaseUI;

// A child who plays: it reads the record of the question on stage and touches the screen, rightly or wrongly as told.
class Pupil : public Object {
public:
    // How the questions of a family of screens are answered, the more special ones first.
    using Skill = Task<> (*)(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly);
    struct Learns {
        Learns(const Class& screens, Skill skill);
    };

    static Ptr<QSimpleBaseUI> Question(); // the one that can be answered now, or none
    static Ptr<Node> WayOn(); // the button that leads on from a page without a question
    static bool LessonIsOver();
    Task<> Answer(bool rightly);
    Task<> Tap(Ptr<Node> node, bool once = false); // once: where a second tap would mean something else
    Task<> Drag(Ptr<Node> node, Ptr<Node> to); // from middle to middle

    bool isClumsy = false; // its fingers slip, tap twice or tap together, while its thumb lies on the screen

private:
    int taps = 0;
};

// The skill for what plays by itself.
Task<> Watch(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly);

}
