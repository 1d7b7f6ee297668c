#include "questions/words/LeadWordUI.h"

#include "engine/ui/LayoutGroup.h"
#include "lesson/SimpleBaseLogic.h"
#include "screens/animation/Motions.h"
#include "screens/animation/TextFlashMgr.h"
#include "screens/elements/Children.h"
#include "screens/elements/SoundSign.h"

namespace QuillbayTemplate {

FIELDS(LeadItemCtrl, ItemBase, Card, TextFlashMgr)
FIELDS(LeadWordUI, QSimpleBaseUI, Sound, ItemLayer, Item)

static constexpr Colour waiting = Colour { 0x6D / 255.f, 0x7D / 255.f, 0x97 / 255.f, 1 };

// The card is as large as its word, but not wider than a few of them.
void LeadItemCtrl::Init(Shared<QuillbayTemplate::OptionData> optionData, const std::string& currentText)
{
    InitUI();
    OptionData = std::move(optionData);
    const float word = TextFlashMgr->InitText->WidthOf(OptionData->Option);
    GetNode().SetWidth(std::clamp(word + 140, 360.f, 880.f));
    TextFlashMgr->InitShowText(OptionData->Option, currentText);
    GetNode().SetHeight(TextFlashMgr->Get<LayoutGroup>()->PreferredHeight() + 80);
}

// ---- The words come

void LeadWordUI::Build()
{
    const List<Shared<OptionData>> options = SimpleData->GetOptionList();
    if (options.empty())
        throw std::runtime_error("there are no words");
    ItemList = Utils::AddChildrenInLayoutGroup<LeadItemCtrl>(ItemLayer, Item, int(options.size()));
    for (size_t i = 0; i < options.size(); ++i) {
        ItemList[i]->Init(options[i], options[0]->Option);
        ItemList[i]->Card->SetShown(i == 0);
    }
    Utils::ResizeContent(ItemLayer);
    PlaceAtStart();
}

// The key word in the middle, the others above and below it.
void LeadWordUI::PlaceAtStart()
{
    const Rect room = ItemLayer->LocalRect();
    const size_t others = ItemList.size() - 1, above = (others + 1) / 2;
    const Vec2 card = ItemList[0]->GetNode().Size() * ItemList[0]->GetNode().Scale().x; // all are as large
    const float keyScale = 1.5f, gap = 20, rowWidth = float(above) * (card.x + gap);
    startScale = std::min({ 1.f, room.width / std::max(rowWidth, 1.f), room.height / ((2 + keyScale) * card.y + gap) });
    ItemList[0]->Card->SetScale(keyScale * startScale);
    // Cards that wait cover none of the places that the first ones fly to.
    const float rows
        = ItemList.front()->GetNode().LocalPosition().y - ItemList.back()->GetNode().LocalPosition().y + card.y;
    startScale = std::min(startScale, std::max(0.5f, ((room.height - rows) / 2 - gap) / card.y));
    for (size_t i = 0; i < ItemList.size(); ++i) {
        const Node& place = ItemList[i]->GetNode();
        Vec2 start = room.Centre();
        if (i) {
            const bool isAbove = i <= above;
            const float inRow = float(isAbove ? above : others - above), column = float(isAbove ? i : i - above) - 0.5f;
            const float away = (room.height - card.y * startScale) / 2;
            start = start + Vec2 { room.width * (column / inRow - 0.5f), isAbove ? away : -away };
        }
        ItemList[i]->Card->SetLocalPosition(place.ToLocal(ItemLayer->FromLocal(start)));
    }
}

// ---- What happens

// The question's own sound belongs to the words, so only the introduction comes before them.
Task<> LeadWordUI::PlayStartAudio()
{
    IsCanCtrl = true;
    const Task<> introduction = PlayIntroduceSound();
    co_await Delay(1s);
    co_await Until([&introduction] { return introduction.IsDone(); });
    PlayLeadAni();
}

Task<> LeadWordUI::PlayAudio(std::string source)
{
    Sound->ShowPlaying(true);
    co_await QSimpleBaseUI::PlayAudio(source);
    Sound->ShowPlaying(false);
}

Task<> LeadWordUI::PlayLeadAni()
{
    for (const Ptr<LeadItemCtrl>& item : ItemList) {
        if (item != ItemList[0])
            PopIn(*item->Card, startScale);
    }
    co_await PlayAudio(SimpleData->QuestionSound);
    co_await PlayMoveInAni();
    for (const Ptr<LeadItemCtrl> item : ItemList) {
        const Task<> sweep = item->TextFlashMgr->PlayAni(this);
        co_await PlayAudio(item->OptionData->AudioName);
        co_await Until([&sweep] { return sweep.IsDone(); });
        co_await Delay(1s);
    }
    ThisQIsOver = true;
    OnAnswerEnd();
    QuestionSuccess();
}

Task<> LeadWordUI::PlayMoveInAni()
{
    for (const Ptr<LeadItemCtrl> item : ItemList) {
        item->TextFlashMgr->DoShowTextColor(waiting, 1);
        co_await FlyInto(*item->Card, &item->GetNode(), 1s)->End(Ct());
    }
}

}
