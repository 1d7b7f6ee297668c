#include "questions/path/SearchMoxi.h"

#include "engine/motion/Tween.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(SearchMoxi, GameFigure, &SearchMoxi::OnTouch)

Shared<TemplateResourcesData> SearchMoxi::DescribeOwn() const
{
    const Shared<TemplateResourcesData> figure = GameFigure::DescribeOwn();
    figure->idleAnimationList["0"].push_back(Animations({ "cheer" }, 1)[0]);
    figure->startAnimationList["0"] = Animations({ "walkLeft", "walkRight", "walkUp", "walkDown" }, -1);
    figure->errorAnswerAnimationList["0"] = Animations({ "fallLeft", "fallRight", "fallUp", "fallDown" }, 1);
    figure->rightAnswerAnimationList["0"] = Animations({ "cheer", "shrug" }, 1);
    return figure;
}

// ---- Standing

void SearchMoxi::Stand()
{
    isStanding = true;
    PlayAniList(OneOf(ResData->GetIdleAniListByKey(PlayKey), 0));
}

void SearchMoxi::StandAt(Vec2 place)
{
    const Ptr<TouchBox> box = Get<TouchBox>();
    box->SetOn(false); // it has not walked there, past others
    GetNode().SetLocalPosition(place);
    box->SetOn(true);
    Stand();
}

Task<> SearchMoxi::PlayClickAni()
{
    if (!std::exchange(isStanding, false))
        co_return;
    QuillDebug::Log("点击moxi");
    co_await PlayAniList(OneOf(ResData->GetIdleAniListByKey(PlayKey), 1));
    Stand();
}

// ---- On its way

Task<Ptr<TouchBox>> SearchMoxi::Walk(PathBoard::Step step, Vec2 to)
{
    isStanding = false;
    touched = nullptr;
    PlayAniList(OneOf(ResData->GetStartAniListByKey(PlayKey), int(step)));
    way = MoveTo(&GetNode(), to, 1s);
    co_await Until([this] { return !way; });
    QuillDebug::Log("动画结束处理结束事件");
    co_return touched;
}

void SearchMoxi::OnTouch(Ptr<TouchBox> other)
{
    if (!way)
        return;
    touched = other;
    QuillDebug::Log("碰到了：" + other->GetNode().Name());
    way->Kill();
}

void SearchMoxi::Fall(PathBoard::Step step) { PlayAniList(OneOf(ResData->GetErrorAniListByKey(PlayKey), int(step))); }

Task<> SearchMoxi::PlayRight(int index) { return PlayAniList(OneOf(ResData->GetRightAniListByKey(PlayKey), index)); }

}
