#include "lesson/ShowStartUI.h"

#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "launch/QuillDebug.h"
#include "screens/animation/Motions.h"
#include "screens/animation/SpineAniPlayCtrl.h"
#include "screens/stack/UIBaseManager.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(ShowStartUI, UIWindowSnd, Stars, StarBgs)
FIELDS(NewShowStartUI, ShowStartUI, SpineCtrl)

void ShowStartUI::RegisterEventMessage() { Listen(this, KiteEventName::CloseStarUI, &ShowStartUI::CloseStarUi); }

void ShowStartUI::InitUI(EventParams data)
{
    UIWindowSnd::InitUI(data);
    for (const List<Ptr<Node>>& nodes : { Stars, StarBgs }) {
        for (const Ptr<Node>& node : nodes)
            node->SetShown(false);
    }
    FadeIn(GetNode());
    if (const auto stars = data.As<OpenStarUIParams>())
        Play(stars->Num);
}

Task<> ShowStartUI::Play(int starNumber)
{
    try {
        co_await DoStarAni(starNumber);
    } catch (const std::exception& problem) { // the question must not wait for ever
        QuillDebug::LogError(Format("{0}: {1}", uiName, problem.what()));
    }
    UIHelp::Close(this); // others may still be on their way
    Send(KiteEventName::StarClose, std::make_shared<BaseEventParams>());
}

Task<> ShowStartUI::DoStarAni(int starNumber)
{
    for (const Ptr<Node>& place : StarBgs)
        place->SetShown(true);
    const Ptr<Sequence> sequence = Sequence::Start(this);
    for (size_t i = 0; i < std::min({ size_t(std::max(starNumber, 0)), Stars.size(), StarBgs.size() }); ++i) {
        const Ptr<Node> star = Stars[i], place = StarBgs[i];
        sequence->Then(ScaleTo(place, 1.2f, 0.05s))->ThenWait(0.02s);
        sequence->ThenCall(On(this, [star] { star->SetShown(true); }));
        for (const float scale : { 0.8f, 1.2f, 0.8f, 0.9f })
            sequence->Then(ScaleTo(place, scale, 0.05s));
    }
    sequence->ThenWait(0.8s)->Then(FadeOut(GetNode()));
    co_await sequence->End(Ct());
}

void ShowStartUI::CloseStarUi()
{
    QuillDebug::Log("关闭星星界面");
    UIHelp::Close(this);
}

Task<> NewShowStartUI::DoStarAni(int starNumber)
{
    co_await SpineCtrl->PlayOneAni(Format("appear_{0}", starNumber), false);
    co_await SpineCtrl->PlayOneAni(Format("disappear_{0}", starNumber), false);
}

// ---- Whoever waits for them

StartUIPlayCtrl::StartUIPlayCtrl()
{
    KiteEventManager& events = KiteEventManager::Instance();
    events.RegisterEventMessage(KiteEventName::StarClose, Bind(this, &StartUIPlayCtrl::StartClose));
    events.RegisterEventMessage(KiteEventName::CloseStarUI, Bind(this, &StartUIPlayCtrl::CancelCt));
}

void StartUIPlayCtrl::BeforeDestroy()
{
    KiteEventManager& events = KiteEventManager::Instance();
    events.UnRegisterEventMessage(KiteEventName::StarClose, Bind(this, &StartUIPlayCtrl::StartClose));
    events.UnRegisterEventMessage(KiteEventName::CloseStarUI, Bind(this, &StartUIPlayCtrl::CancelCt));
}

Task<> StartUIPlayCtrl::PlayStarAni(int startNum, CancelToken token)
{
    UIHelp::OpenCommonUI(std::make_shared<OpenStarUIParams>(UIName::StarPanel, startNum));
    const List<Ptr<BaseUI>>& open = UIBaseManager::Instance()->Stack();
    if (open.empty() || open.back()->uiName != UIName::StarPanel) // the stack has said why
        co_return;
    co_await Until([this] { return IsPlayOver || isCancelled; }, token);
    if (isCancelled)
        throw Cancelled();
}

}
