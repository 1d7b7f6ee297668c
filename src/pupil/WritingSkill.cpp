#include "pupil/WritingSkill.h"

#include "engine/core/Clock.h"
#include "engine/graphics/Screen.h"
#include "engine/ui/Pointer.h"
#include "questions/writing/WriteFollowUi.h"

namespace QuillbayTemplate {

Task<> WriteStroke(Ptr<WriteFollowUi> screen, Handwriting hand, float pace)
{
    List<Vec2> way
        = screen->WayOf(hand == Handwriting::WrongOrder ? int(screen->Strokes().size()) - 1 : screen->CurrentStroke());
    if (hand == Handwriting::Backwards)
        std::reverse(way.begin(), way.end());
    const auto place = [screen](Vec2 point) { return Screen::FromCanvas(screen->wordPanelRoot->FromLocal(point)); };

    Pointer::Press(place(way[0]));
    co_await NextFrame();
    float gone = 0, before = 0;
    for (size_t i = 1; i < way.size();) {
        const float length = (way[i] - way[i - 1]).Length();
        if (gone - before >= length) {
            before += length;
            ++i;
            continue;
        }
        Vec2 point = Mix(way[i - 1], way[i], (gone - before) / length);
        if (hand == Handwriting::Wobbling)
            point += Vec2 { std::sin(gone / 45), std::sin(gone / 60) } * 25;
        Pointer::Move(place(point));
        co_await NextFrame();
        gone += pace * float(Clock::FrameTime());
    }
    Pointer::Release(place(way.back()));
    co_await NextFrame();
}

Task<> Write(Ptr<Pupil>, Ptr<QSimpleBaseUI> question, bool rightly)
{
    const Ptr<WriteFollowUi> screen = question.As<WriteFollowUi>();
    if (!rightly)
        co_return co_await WriteStroke(screen, Handwriting::Backwards);
    while (screen && !screen->ThisQIsOver)
        co_await WriteStroke(screen, Handwriting::Neat);
}
static const Pupil::Learns writing(WriteFollowUi::ThisClass(), &Write);

}
