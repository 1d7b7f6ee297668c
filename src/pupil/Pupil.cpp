#include "pupil/Pupil.h"

#include "engine/graphics/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/ScrollView.h"
#include "lesson/GameOverTipUI.h"
#include "lesson/GameOverUI.h"
#include "lesson/QSimpleBaseUI.h"
#include "lesson/evaluation/EvaResultUI.h"
#include "lesson/evaluation/GuideUIMgr.h"
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {

static constexpr int thumb = 2; // the finger that holds the tablet

static std::vector<std::pair<const Class*, Pupil::Skill>>& Skills()
{
    static std::vector<std::pair<const Class*, Pupil::Skill>> skills;
    return skills;
}

Pupil::Learns::Learns(const Class& screens, Skill skill) { Skills().emplace_back(&screens, skill); }

static Ptr<BaseUI> Top()
{
    const Ptr<UIBaseManager> screens = UIBaseManager::Instance();
    return screens && !screens->Stack().empty() ? screens->Stack().back() : nullptr;
}

Ptr<QSimpleBaseUI> Pupil::Question()
{
    const Ptr<BaseUI> top = Top(), shown = top ? top->GetNowShowUI() : nullptr; // itself, or the page that it holds
    const Ptr<QSimpleBaseUI> question = shown.As<QSimpleBaseUI>();
    return question && question->IsCanCtrl && !question->ThisQIsOver ? question : nullptr;
}

Ptr<Node> Pupil::WayOn()
{
    const Ptr<BaseUI> top = Top();
    if (const auto guide = top.As<GuideUIMgr>())
        return &guide->StartEvaBtn->GetNode();
    if (const auto game = top.As<GameOverTipUI>())
        return &game->ContinueBtn->GetNode();
    return nullptr;
}

bool Pupil::LessonIsOver()
{
    const Ptr<BaseUI> top = Top();
    return top.As<GameOverUI>() || top.As<EvaResultUI>();
}

Task<> Pupil::Answer(bool rightly)
{
    const Ptr<QSimpleBaseUI> screen = Question();
    for (const Class* kind = &screen->GetClass(); kind; kind = kind->base) {
        for (const auto& [screens, skill] : Skills()) {
            if (screens != kind)
                continue;
            const Vec2 corner(1, 1);
            if (isClumsy)
                Pointer::Press(corner, thumb);
            co_await skill(this, screen, rightly);
            if (isClumsy)
                Pointer::Release(corner, thumb, true);
            co_return;
        }
    }
    throw std::runtime_error("nobody has taught the pupil " + screen->GetClass().fullName);
}

// A list is scrolled until the node is in sight.
static void LookFor(const Node& node)
{
    const Ptr<ScrollView> list = node.GetAbove<ScrollView>();
    const auto placeIn = [&node](const Node& other) { return other.ToLocal(node.RootPosition()).XY(); };
    if (!list || list->GetNode().LocalRect().Contains(placeIn(list->GetNode())))
        return;
    const Rect all = list->content->LocalRect();
    const Vec2 place = placeIn(*list->content);
    list->ScrollTo({ (place.x - all.x) / all.width, (all.Top() - place.y) / all.height });
}

Task<> Pupil::Tap(Ptr<Node> node, bool once)
{
    LookFor(*node);
    ++taps;
    const bool slips = isClumsy && taps % 2;
    const bool hasTwoFingers = isClumsy && !once && !slips, tapsTwice = isClumsy && !once && taps % 3 == 0;
    const Vec2 place = Camera::PixelOf(*node), beside = place + Vec2(15, 0) * Screen::Scale();
    for (int i = 0; i <= tapsTwice; ++i) {
        Pointer::Press(place);
        if (hasTwoFingers)
            Pointer::Press(beside, 1);
        co_await NextFrame();
        Pointer::Release(slips ? beside : place);
        if (hasTwoFingers)
            Pointer::Release(beside, 1);
        co_await NextFrame();
    }
}

Task<> Pupil::Drag(Ptr<Node> node, Ptr<Node> to)
{
    constexpr int frames = 8;
    const Vec2 from = Camera::PixelOf(*node), goal = Camera::PixelOf(*to);
    Pointer::Press(from);
    for (int i = 1; i <= frames; ++i) {
        co_await NextFrame();
        Pointer::Move(Mix(from, goal, float(i) / frames));
    }
    co_await NextFrame();
    Pointer::Release(goal);
    co_await NextFrame();
}

Task<> Watch(Ptr<Pupil>, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    if (rightly)
        co_await Until([screen] { return !screen || screen->ThisQIsOver; });
}

}
