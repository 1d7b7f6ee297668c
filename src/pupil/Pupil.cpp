#include "pupil/Pupil.h"

#include "engine/graphics/Screen.h"
#include "engine/ui/Pointer.h"
#include "lesson/QSimpleBaseUI.h"
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {

static std::vector<std::pair<const Class*, Pupil::Skill>>& Skills()
{
    static std::vector<std::pair<const Class*, Pupil::Skill>> skills;
    return skills;
}

Pupil::Learns::Learns(const Class& screens, Skill skill) { Skills().emplace_back(&screens, skill); }

Ptr<QSimpleBaseUI> Pupil::Question()
{
    const Ptr<UIBaseManager> screens = UIBaseManager::Instance();
    if (!screens || screens->Stack().empty())
        return nullptr;
    const Ptr<QSimpleBaseUI> top = screens->Stack().back().As<QSimpleBaseUI>();
    return top && top->IsCanCtrl && !top->ThisQIsOver ? top : nullptr;
}

Task<> Pupil::Answer(bool rightly)
{
    const Ptr<QSimpleBaseUI> screen = Question();
    for (const Class* kind = &screen->GetClass(); kind; kind = kind->base) {
        for (const auto& [screens, skill] : Skills()) {
            if (screens != kind)
                continue;
            co_await skill(this, screen, rightly);
            co_return;
        }
    }
    throw std::runtime_error("nobody has taught the pupil " + screen->GetClass().fullName);
}

Task<> Pupil::Tap(Ptr<Node> node)
{
    const Vec2 place = Screen::FromCanvas(node->FromLocal(node->LocalRect().Centre()));
    Pointer::Press(place);
    co_await NextFrame();
    Pointer::Release(place);
    co_await NextFrame();
}

}
