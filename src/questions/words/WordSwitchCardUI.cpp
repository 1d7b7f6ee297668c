#include "questions/words/WordSwitchCardUI.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "lesson/NextBtnNode.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(SwitchItem, OptionCard, WordImg, CardIcon, Instead)
FIELDS(WordSwitchCardUI, QSimpleBaseUI, SwitchParent, SwitchItem, Next)

// ---- A card

void SwitchItem::Init(Shared<QuillbayTemplate::OptionData> optionData, int index)
{
    OptionCard::Init(std::move(optionData), index);
    if (Instead)
        Instead->SetText(ShowPic->GetSprite() ? "" : ShowMsg->GetText());
    isCard = isClick = wasTurned = false;
    WordImg->SetScale(1);
    CardIcon->SetScale(0);
}

Task<> SwitchItem::SwitchCard()
{
    if (std::exchange(isClick, true))
        co_return;
    isCard = !isCard;
    wasTurned = true;
    constexpr Seconds half = 0.3s;
    co_await ScaleTo(isCard ? WordImg : CardIcon, 0, half)->End(Ct());
    co_await ScaleTo(isCard ? CardIcon : WordImg, 1, half)->End(Ct());
    isClick = false;
}

// ---- The screen

void WordSwitchCardUI::Build()
{
    const List<Shared<OptionData>> options = SimpleData->GetOptionList();
    if (options.empty())
        throw std::runtime_error("there are no cards");
    ItemList
        = Utils::AddChildrenInLayoutGroup<QuillbayTemplate::SwitchItem>(SwitchParent, SwitchItem, int(options.size()));
    for (size_t i = 0; i < options.size(); ++i) {
        ItemList[i]->Init(options[i], int(i));
        ItemList[i]->tapped.Add(Bind(this, &WordSwitchCardUI::OnTap));
    }
    Next->InitUI(this);
    Next->GetNode().SetShown(false);
}

void WordSwitchCardUI::OnTap(Ptr<OptionCard> card)
{
    if (!IsCanCtrl || ThisQIsOver)
        return;
    card.As<QuillbayTemplate::SwitchItem>()->SwitchCard();
    const bool allTurned = std::all_of(ItemList.begin(), ItemList.end(), [](auto& item) { return item->WasTurned(); });
    if (!allTurned || Next->GetNode().IsShown())
        return;
    Next->SetInteractable(true);
    PopIn(Next->GetNode());
}

void WordSwitchCardUI::OnNextBtn()
{
    if (std::exchange(ThisQIsOver, true))
        return;
    QSimpleBaseUI::OnNextBtn();
    OnAnswerEnd();
    QuestionSuccess();
}

}
