#pragma once
#include "lesson/QSimpleBaseUI.h"
#include "screens/animation/HandGuideMgr.h"

namespace QuillbayTemplate {

class DragItem;
class OptionCard;

// Cards are dragged to where they belong, one at a time: while one is in the hand or on its way home, the others wait.
class DragUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> ItemParent, ItemTransform; // holds the homes; the original of one, with its card
    Ptr<Node> PlaceParent, PlaceItem; // holds the places where cards belong; the original of one
    Ptr<Node> Front; // in front of all that: holds the card that moves
    Ptr<QuillbayTemplate::HandGuideMgr> HandGuideMgr; // shows how, when the pupil doesn't begin

    List<Ptr<DragItem>> ItemList;
    List<Ptr<Node>> places;
    Ptr<DragItem> DragingItem;

    Task<> PlayStartAudio() override;
    void OnAnswerEnd() override;
    void WhenEnabled() override;

    // For the cards: may this one be taken now? It moves, and it is dropped on a place, or beside all.
    virtual bool Take(Ptr<DragItem> item);
    virtual void OnMove(Ptr<DragItem>) { }
    virtual float Slip() const { return 10; } // further on, a card goes with the finger
    virtual void OnTap(Ptr<OptionCard> card); // it shakes: a drag is wanted
    virtual Ptr<Node> PlaceAt(const DragItem& item, Vec2 pixel) const; // the one under the finger
    virtual void OnDrop(Ptr<DragItem> item, Ptr<Node> place) = 0;
    bool SendHeldHome(); // the card in the hand, whose drop nobody would tell. False: there is none

protected:
    void Deal(const List<Shared<OptionData>>& options); // the cards into their homes
    void ShowPlaces(size_t count);
    void Put(Ptr<DragItem> item, Ptr<Node> place); // where the card stays
    void Settle(Ptr<DragItem> item, Ptr<Node> place); // puts the card there; the last one ends the question
    bool AllArePlaced() const;
    Task<> SendHome(Ptr<DragItem> item, bool shakes);
    virtual Vec2 GuideEnd() const { return {}; } // where the hand leads, in world units

private:
    void Release(const Ptr<DragItem>& item);

    bool HasDrag = false; // the pupil knows how
};

}
