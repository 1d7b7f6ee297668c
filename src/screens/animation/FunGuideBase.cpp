#include "screens/animation/FunGuideBase.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/animation/AniAndPath.h"

namespace QuillbayTemplate {

FIELDS(FunGuideBase, ItemBase, MainBody, CtrlPoint, front, goesAsPicture, catchesTaps, home)
ALSO_NAMED(FunGuideBase, GuideItemCtrl, GuideMotherItemCtrl, FunLeadingEduMainbodyCtrl, FunGuidePicBook)

void FunGuideBase::Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    ResData = std::move(resData);
    BaseUI = baseUI;
    if (!MainBody)
        MainBody = &GetNode();
    Node& node = GetNode();
    Tween::KillAll(node); // it may still have been on its way
    if (home.empty())
        home = { node.LocalPosition(), node.Rotation(), node.Scale() };
    node.SetLocalPosition(home[0]);
    node.SetRotation(home[1]);
    node.SetScale(home[2]);
    SpineAniPlayCtrl = Utils::CreateResObj(baseUI, MainBody, *ResData);
    IsUseSpine = bool(SpineAniPlayCtrl);
    PlayKey = "0";
    if (IsUseSpine)
        SpineAniPlayCtrl->SkeletonAni()->timeScale = 1;
    if (const Ptr<Graphic> look = MainBody->Get<Graphic>())
        look->catchesTaps = catchesTaps;
    if (CtrlPoint)
        CtrlPoint->SetLocalPosition(ResData->GetFontPos());
}

bool FunGuideBase::CanBeSeen() const
{
    const Ptr<Image> picture = MainBody->Get<Image>();
    return IsUseSpine ? bool(SpineAniPlayCtrl->SkeletonAni()->data) : picture && picture->GetSprite();
}

Task<> FunGuideBase::PlayAniList(SpineAniList aniDatas, float front)
{
    ++lists;
    if (IsUseSpine || goesAsPicture)
        co_await PlayOnWay(std::move(aniDatas), front);
}

Task<> FunGuideBase::PlayOnWay(SpineAniList aniDatas, float front)
{
    const auto isOver = std::make_shared<bool>(false);
    Utils::PlayAniAndPath(SpineAniPlayCtrl, &GetNode(), std::move(aniDatas), 0, On(this, [isOver] { *isOver = true; }),
        { front, 0, 0 }, BaseUI);
    co_await engine::Until([isOver] { return *isOver; }, BaseUI->Ct());
}

Task<> FunGuideBase::PlayStartAni()
{
    if (!IsUseSpine && !goesAsPicture)
        co_return;
    co_await PlayAniList(ResData->GetStartAniListByKey(PlayKey));
    playStartAniCall(this);
}

Task<> FunGuideBase::ThenIdle(Task<> play)
{
    const int number = lists;
    co_await play;
    if (number == lists)
        PlayIdleAni();
}

Task<> FunGuideBase::React(SpineAniList aniDatas)
{
    const bool goesOn = !aniDatas.empty() && aniDatas.back()->LoopTime == -1 && !aniDatas.back()->PathData;
    Task<> play = PlayAniList(std::move(aniDatas));
    return goesOn ? std::move(play) : ThenIdle(std::move(play));
}

void FunGuideBase::Carry(Ptr<Text> text, const std::string& bone, Keep keep)
{
    Node& load = text->GetNode();
    if (ResData->FontSize > 0) {
        text->SetFontSize(ResData->FontSize);
        text->SetMaxSize(ResData->FontSize); // of one that is made to fit
    }
    load.SetParent(MainBody.Get());
    load.ResetPlace();
    load.SetLocalPosition(ResData->GetFontPos());
    if (!IsUseSpine)
        return;
    load.SetParent(SeatOn(bone).Get(), keep);
    if (keep == Keep::Local)
        load.SetLocalPosition(ResData->GetFontPos()); // the bone has another size
    load.SetScale(1);
    load.SetRotation({});
}

Ptr<Node> FunGuideBase::SeatOn(const std::string& bone)
{
    Ptr<BoneFollower> place;
    for (const Ptr<BoneFollower>& one : MainBody->AllBelow<BoneFollower>()) {
        if (one->bone == bone)
            place = one;
    }
    if (!place) {
        place = MainBody->AddChild("boneFollow")->Add<BoneFollower>();
        place->bone = bone;
        place->followsScale = true;
    }
    place->Follow();
    return &place->GetNode();
}

SpineAniList OneOf(const SpineAniList& list, int index)
{
    return index >= 0 && size_t(index) < list.size() ? SpineAniList { list[index] } : SpineAniList();
}

}
