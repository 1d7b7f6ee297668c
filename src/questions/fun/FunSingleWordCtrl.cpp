#include "questions/fun/FunSingleWordCtrl.h"

#include "data/DataSimple.h"
#include "engine/core/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "lesson/OptionCard.h"
#include "lesson/Twins.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/SingleWordGuideCtrl.h"
#include "resources/KiteResManager.h"
#include "screens/Random.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(FunSingleWordCtrl, FunChoiceUI, TreeItemBase, PointItem, StartPoint, EndPoint, GuideImage)
ALSO_NAMED(OptionCard, FunSingleWordItemCtrl)

// ---- The scene

void FunSingleWordCtrl::BuildScene()
{
    const Ptr<FunLogicBase> logic = FunLogic();
    FunLogicBase::Resource character = logic->GetResDataByUid(GuideImage->UId);
    if (!character)
        character = logic->GetMainBodyData();
    if (character)
        GuideImage->Init(character, this);
    if (const FunLogicBase::Resource place = logic->GetCtrlPointData())
        GuideImage->CtrlPoint->SetAnchoredPosition(place->GetPos());
    GuideImage->GetNode().SetShown(false);
    SoundPlace().SetScale(0);

    const List<FunLogicBase::Resource> points = logic->GetPointDataList();
    PointList = Utils::ShowChildren(*TreeItemBase, *PointItem, int(points.size()));
    for (size_t i = 0; i < points.size(); ++i)
        PointList[i]->SetAnchoredPosition(points[i]->GetPos());
}

Node& FunSingleWordCtrl::SoundPlace() const { return *SoundBtn->GetNode().Parent(); }

void FunSingleWordCtrl::Build()
{
    FunChoiceUI::Build();
    InitOptionList();
}

void FunSingleWordCtrl::InitOptionList()
{
    for (const Ptr<OptionCard>& old : std::exchange(ItemCtrlList, {}))
        old->GetNode().Destroy();
    const List<Shared<OptionData>> options = OptionsFor(PointList.size());
    const size_t most = std::min(PointList.size(), std::max<size_t>(options.size(), 6)); // the others are for more
    const List<int> drawn = RandomHelper::GetRandomList(List<int>(most, 1), int(options.size()));
    List<Vec2> places;
    for (const int place : drawn)
        places.push_back(PointList[place]->LocalPosition().XY());
    const Ptr<OptionCard> original = LoadItem<OptionCard>();
    const FunLogicBase::Resource look = original->UId.empty() ? nullptr : FunLogic()->GetResDataByUid(original->UId);
    for (size_t i = 0; i < drawn.size(); ++i) {
        const Ptr<OptionCard> card = original->GetNode().Clone(PointList[drawn[i]].Get())->Get<OptionCard>();
        if (look)
            card->plainFrame = KiteResManager::Instance()->LoadCommonSprite(this, look->ResourcePath, card->Bg);
        card->Init(options[i], int(i));
        card->tapped.Add(Bind(this, &FunSingleWordCtrl::OnCard));
        card->GetNode().ResetPlace();
        card->GetNode().SetScale(0);
        if (options[i]->IsAnswer && Coincides(places, places[i]))
            PointList[drawn[i]]->MoveToFront();
        ItemCtrlList.push_back(card);
    }
    ShareAnswer(ItemCtrlList);
}

FunChoiceUI::Item FunSingleWordCtrl::Answer() const
{
    for (const Ptr<OptionCard>& card : ItemCtrlList) {
        if (card->OptionData->IsAnswer)
            return card;
    }
    return nullptr;
}

// ---- Coming and going

// A little too large for a moment.
static void Grow(Node& node, Seconds time, float to, Seconds rest)
{
    Sequence::Start(&node)
        ->Then(ScaleTo(&node, 1.2f, time)->SetEase(&Eases::InOutCubic))
        ->Then(ScaleTo(&node, to, rest)->SetEase(&Eases::InOutCubic));
}

Task<> FunSingleWordCtrl::PlayEntrance()
{
    if (IsFirst())
        co_await PlayWalk();
    for (const Ptr<OptionCard>& card : ItemCtrlList)
        Grow(card->GetNode(), 0.2s, 1, 0.1s);
    if (IsFirst())
        Grow(SoundPlace(), 0.2s, 1, 0.1s);
    co_await Delay(300ms);
}

// As long as its animations take; a picture glides for a second. Whatever else they do with it, then it is there.
Task<> FunSingleWordCtrl::PlayWalk()
{
    if (!GuideImage->ResData)
        co_return;
    const Ptr<Node> node = &GuideImage->GetNode();
    const Ptr<SpineAniPlayCtrl> player = GuideImage->SpineAniPlayCtrl;
    const float walk = player ? player->GetAniListTime(GuideImage->ResData->GetStartAniListByKey("0")) : 0;
    const Seconds time(walk > 0 ? walk : 1);
    node->SetShown(true);
    node->SetRootPosition(StartPoint->RootPosition());
    GuideImage->PlayMoveIn();
    MoveWorldTo(node, EndPoint->WorldPosition(), time)->SetEase(&Eases::Linear);
    co_await Delay(time);
    Tween::KillAll(*node);
    node->SetRootPosition(EndPoint->RootPosition());

    const SpineAniList idle = GuideImage->ResData->GetIdleAniListByKey("0");
    if (!player || idle.empty())
        co_return;
    const Shared<SpineAniData> one = AnyOf(idle);
    player->PlayOneAni(one->AniName, one->LoopTime == -1);
}

Task<> FunSingleWordCtrl::PlayExit()
{
    for (const Ptr<OptionCard>& card : ItemCtrlList)
        Grow(card->GetNode(), 0.1s, 0, 0.2s);
    if (FunLogic()->GetQuestionType() == QuillbayConstant::FunNowType::End)
        Grow(SoundPlace(), 0.1s, 0, 0.2s);
    co_await Delay(300ms);
}

// ---- Answers

void FunSingleWordCtrl::OnCard(Ptr<OptionCard> card) { Choose(card, card->OptionData); }

// The right word comes to the character, if there is one.
Task<> FunSingleWordCtrl::PlayRight(FunChoiceUI::Item item)
{
    const Ptr<OptionCard> card = item.As<OptionCard>();
    const Ptr<Node> node = &card->GetNode();
    Tween::KillAll(*node);
    co_await ScaleTo(node, 0, 0.3s)->End(Ct());
    if (GuideImage->GetNode().IsShown()) {
        node->SetParent(GuideImage->CtrlPoint.Get());
        node->SetLocalPosition({});
    }
    co_await ScaleTo(node, 1, 0.3s)->End(Ct());
    co_await Hop(card->ParentPanel)->End(Ct());
    card->SetLook(CardLook::Right);
}

Task<> FunSingleWordCtrl::PlayWrong(FunChoiceUI::Item item)
{
    item.As<OptionCard>()->PlayShake();
    co_return;
}

}
