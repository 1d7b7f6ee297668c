/*
 * Presents new words in one of two ways, depending on HasInteractive. If it is 1, a page of cards
 * is dealt on the table, HitFunItem clears it for the taken card and opens the panel, and
 * BackToItemList marks that card done and deals again. Otherwise Build already opens the panel
 * with the first card, PlayStartAudio sets it going, and AllAreRead ends the game. Both ways
 * finish in PlayOverAni.
 */
#include "questions/cards/PreviewFlashCardUI.h"

#include "engine/core/Random.h"
#include "engine/ui/Image.h"
#include "launch/QuillDebug.h"
#include "questions/cards/FlashCardReadFollowUI.h"
#include "questions/cards/PreviewItemCtrl.h"
#include "questions/games/GameFigure.h"
#include "questions/games/GameLogicBase.h"
#include "reporting/PreviewReport.h"
#include "resources/KiteResManager.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(PreviewFlashCardUI, FlashCardUI, FlashCardReadFollow)

void PreviewFlashCardUI::Build()
{
    // Everything below reads GameData without a check, HasChoice too, so a record of another kind
    // has to stop the game here.
    GameData = DataGameBase.As<DataGamePreFlashCard>();
    if (!GameData)
        throw std::runtime_error("its record is not one of cards to look at");
    GameResData = PreData = Settings<FlashCardPreData>();
    FlashCardUI::Build();
    Hiting = ClickGuide = false;
    OptionDic.Clear();
    SpliteQuestionList(5);
    ItemParent->SetShown(false);
    FlashCardReadFollow->GetNode().SetShown(false);
    SetBg();
    // A page with a card left proves that the list isn't empty, so its first element may be read.
    if (!HasChoice() && NowPage())
        ShowCardUI(GameData->QuestionList[0]);
}

// Cards that come by themselves have a background of their own, unless they lie on it already.
void PreviewFlashCardUI::SetBg()
{
    // For cards that come by themselves, IsSetOrder alone is enough for a background. Without it,
    // BgName must name one that differs from the background in place.
    const bool isPage = !IsSetOrder, isNew = !GameData->BgName.empty() && GameData->BgName != GetBgName();
    const bool hasOwn = !HasChoice() && (!isPage || isNew);
    ImageBg->GetNode().SetShown(hasOwn);
    if (!hasOwn)
        return;
    KiteResManager& resources = *KiteResManager::Instance();
    const Ptr<Sprite> own
        = GameData->BgName.empty() ? nullptr : resources.LoadSceneSprite(this, GameData->BgName, ImageBg);
    // The common bg_0 steps in both when no name is given and when the named picture gives no
    // sprite.
    ImageBg->SetSprite(own ? own : resources.LoadSceneSprite(this, "bg_0", ImageBg));
}

Task<> PreviewFlashCardUI::PlayStartAudio()
{
    if (!NowPage())
        co_return co_await PlayOverAni();
    if (HasChoice()) {
        co_await PlayAudio(PreData->StartAudio);
        InitAllCard();
    } else {
        FlashCardReadFollow->PlayStartAudio();
    }
    IsCanCtrl = true;
}

// ---- The cards on the table

void PreviewFlashCardUI::InitAllCard()
{
    const Page* page = NowPage();
    if (!page) {
        QuillDebug::Log("所有的都预习完毕");
        PlayOverAni();
        return;
    }
    PlayUISound(PreData->ShowCardAudio);
    ItemParent->SetShown(true);
    itemList = Utils::AddChildrenInLayoutGroup<PreviewItemCtrl>(ItemParent, Item, int(page->size()));
    // Empty places are passed on as well, so the cards that are left keep their index on the table
    // when it is dealt again.
    for (size_t i = 0; i < page->size(); ++i)
        itemList[i]->Init((*page)[i], PreData->CardItemSpine, this);
    PlayGuideAni();
}

Task<> PreviewFlashCardUI::HitFunItem(Ptr<PreviewItemCtrl> itemCtrl)
{
    QuillDebug::Log("点击Item");
    CancelGuide();
    // A second tap while the first card is still moving ends here, otherwise two cards would open
    // the panel one after the other.
    if (std::exchange(Hiting, true))
        co_return;
    PlayUISound(PreData->HitCardAudio);
    co_await itemCtrl->PlayRightAni();
    co_await CloseFunCardPanel(itemCtrl);
    // From here on the hidden table keeps MayGuide false, so a tap beside the panel doesn't bring
    // the hand back.
    Hiting = false;
    ShowCardUI(itemCtrl->Data);
    FlashCardReadFollow->PlayStartAudio();
}

Task<> PreviewFlashCardUI::CloseFunCardPanel(Ptr<PreviewItemCtrl> taken)
{
    List<Ptr<PreviewItemCtrl>> others = itemList;
    std::erase_if(others, [taken](const auto& item) { return item == taken || !item->Data; });
    // The taken card isn't among the others but still counts as left, hence the 1.
    QuillDebug::Log(Format("剩下的题还有多少  ---  {0}", others.size() + 1));
    if (!others.empty())
        PlayUISound(PreData->HideOtherCardAudio);
    for (const Ptr<PreviewItemCtrl>& item : others) {
        Task<> hiding = item->PlayErrorAni();
        // The cards go together, and only the last one is waited for. Empty places were removed
        // before, so the last one is a card that does play.
        if (item == others.back())
            co_await std::move(hiding);
    }
    ItemParent->SetShown(false);
}

bool PreviewFlashCardUI::MayGuide() const { return ItemParent->IsShown() && !Hiting; }

Task<> PreviewFlashCardUI::ShowTheWay()
{
    List<Ptr<PreviewItemCtrl>> left = itemList;
    std::erase_if(left, [](const auto& item) { return !item->Data; });
    if (!left.empty())
        co_await ShowHand(&AnyOf(left)->GetNode());
}

void PreviewFlashCardUI::AllAreRead()
{
    FlashCardReadFollow->GetNode().SetShown(false);
    PlayOverAni();
}

// ---- One card

void PreviewFlashCardUI::ShowCardUI(Shared<DataGameQuestion> card)
{
    FlashCardReadFollow->GetNode().SetShown(true);
    FlashCardReadFollow->SetUiType(GameData->IsOpenVoiceTest == 1, HasChoice(), this);
    FlashCardReadFollow->InitUI(card, GameLogic);
}

void PreviewFlashCardUI::BackToItemList(Shared<DataSimple> card)
{
    FlashCardReadFollow->GetNode().SetShown(false);
    // The card must be done before the table is dealt, or it would lie there again and the last
    // page would never end.
    SetDone(card.As<DataGameQuestion>());
    InitAllCard();
}

Task<> PreviewFlashCardUI::GuideTo(Ptr<Node> place)
{
    co_await ShowHand(place);
    Hand->GetNode().SetShown(false);
}

void PreviewFlashCardUI::AddPlayOptionAudioNum(const DataSimple& card)
{
    // A card without an answer isn't counted in OptionDic, but its playing is still reported.
    if (const Shared<OptionData> option = card.GetAnswer())
        ++OptionDic[option];
    QuillDebug::Log("埋点-- AudioPlay");
    PreviewReport::ReportData(QuillbayConstant::PreviewEventName::AudioPlay, AudioPlay());
}

}
