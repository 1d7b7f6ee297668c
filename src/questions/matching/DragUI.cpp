#include "questions/matching/DragUI.h"

#include "engine/graphics/Screen.h"
#include "lesson/SimpleBaseLogic.h"
#include "questions/matching/DragItem.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(DragUI, QSimpleBaseUI, ItemParent, ItemTransform, PlaceParent, PlaceItem, Front, HandGuideMgr)

// ---- Laying out the question

void DragUI::Deal(const List<Shared<OptionData>>& options)
{
    if (options.empty())
        throw std::runtime_error("it has nothing to drag: no option with a text, and no word in brackets");
    for (const Ptr<Node>& holder : { ItemParent, Front })
        holder->DestroyChildren();
    DragingItem = nullptr;
    HasDrag = false;
    ItemList.clear();
    for (const Ptr<Node>& home : Utils::ShowChildren(*ItemParent, *ItemTransform, int(options.size()))) {
        const Ptr<DragItem> item = home->GetBelow<DragItem>();
        item->home = home;
        item->Init(options[ItemList.size()], int(ItemList.size()));
        item->tapped.Add(Bind(this, &DragUI::OnTap));
        ItemList.push_back(item);
    }
}

void DragUI::ShowPlaces(size_t count)
{
    PlaceParent->DestroyChildren();
    places = Utils::ShowChildren(*PlaceParent, *PlaceItem, int(count));
}

// ---- The opening

Task<> DragUI::PlayStartAudio()
{
    co_await QSimpleBaseUI::PlayStartAudio();
    co_await Delay(3s);
    if (!HandGuideMgr || HasDrag)
        co_return;
    HandGuideMgr->MoveToTarget(ItemList[0]->GetNode().WorldPosition().XY(), GuideEnd(), 1s);
    co_await Until([this] { return HasDrag || Pointer::WentDown(); }); // not by the thumb that holds the tablet
    HandGuideMgr->Stop();
}

void DragUI::OnAnswerEnd() { SimpleLogic->QuestionSuccess(); }

// ---- Dragging

bool DragUI::Take(Ptr<DragItem> item)
{
    if (!IsCanCtrl || item->isPlaced || item->isReturning || DragingItem)
        return false;
    DragingItem = item;
    HasDrag = true;
    return true;
}

bool DragUI::SendHeldHome()
{
    const Ptr<DragItem> item = DragingItem;
    if (!item || !item->IsHeld())
        return false;
    item->LetGo();
    SendHome(item, false);
    return true;
}

// It may have been hidden in the middle of a drag.
void DragUI::WhenEnabled()
{
    QSimpleBaseUI::WhenEnabled();
    SendHeldHome();
}

void DragUI::OnTap(Ptr<OptionCard> card)
{
    const Ptr<DragItem> item = card.As<DragItem>();
    if (IsCanCtrl && !item->isPlaced && !item->isReturning && !DragingItem)
        item->PlayShake();
}

Ptr<Node> DragUI::PlaceAt(const DragItem&, Vec2 pixel) const
{
    for (const Ptr<Node>& place : places) {
        if (place->LocalRect().Contains(place->ToLocal(engine::Screen::ToCanvas(pixel)).XY()))
            return place;
    }
    return nullptr;
}

void DragUI::Put(Ptr<DragItem> item, Ptr<Node> place)
{
    item->LetGo();
    item->isPlaced = true;
    item->SetLook(CardLook::Right);
    FlyInto(item->GetNode(), place);
    Release(item);
}

void DragUI::Settle(Ptr<DragItem> item, Ptr<Node> place)
{
    Put(item, place);
    AllArePlaced() ? Finish() : PlaySuccessSound();
}

bool DragUI::AllArePlaced() const
{
    return std::all_of(ItemList.begin(), ItemList.end(), [](const Ptr<DragItem>& one) { return one->isPlaced; });
}

// In a live class, the others' cards move as well.
void DragUI::Release(const Ptr<DragItem>& item)
{
    if (DragingItem == item)
        DragingItem = nullptr;
}

Task<> DragUI::SendHome(Ptr<DragItem> item, bool shakes)
{
    item->isReturning = true;
    item->SetLook(CardLook::Plain);
    if (shakes)
        co_await Shake(item->ParentPanel)->End(Ct());
    Release(item); // the next one can be taken while it flies
    if (!item->isPlaced)
        co_await FlyInto(item->GetNode(), item->home)->End(Ct());
    item->isReturning = false;
}

}
