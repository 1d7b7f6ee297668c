#include "questions/tiles/AnimatedButton.h"

#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"

namespace QuillbayTemplate {

FIELDS(AnimatedButton, ItemBase, interactable, onClick, &AnimatedButton::InvokeOnClickAction)

void AnimatedButton::OnPointerDown(const PointerEvent& event)
{
    if (!event.button && interactable)
        Press();
}

Task<> AnimatedButton::Press()
{
    if (!IsActive() || isGoing)
        co_return;
    const Ptr<Node> node = &GetNode();
    Sequence::Start(node.Get())->Then(ScaleTo(node, 0.94f, 0.05s))->Then(ScaleTo(node, 1, 0.05s));
    co_await Delay(0.1s);
    InvokeOnClickAction();
}

void AnimatedButton::Appear()
{
    isGoing = false;
    const Ptr<Node> node = &GetNode();
    const Ptr<AlphaGroup> group = node->GetOrAdd<AlphaGroup>();
    Tween::KillAll(*node);
    Tween::KillAll(*group);
    node->SetRotation({});
    group->alpha = 1;
    node->SetScale(0.4f);
    ScaleTo(node, 1, 0.25s)->SetEase(Eases::OutBack);
}

Task<> AnimatedButton::Exit()
{
    isGoing = true;
    const Ptr<Node> node = &GetNode();
    Tween::KillAll(*node);
    FadeTo(node->GetOrAdd<AlphaGroup>(), 0, 0.25s);
    co_await ScaleTo(node, 1.3f, 0.25s)->End(Ct());
}

}
