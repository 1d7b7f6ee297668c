#include "pupil/Pupil.h"
#include "questions/matching/DragItem.h"
#include "questions/matching/DragSortUI.h"
#include "questions/matching/LineCard.h"
#include "questions/matching/LinesSelectUI.h"
#include "questions/matching/PairLogic.h"
#include "questions/matching/SelectPicToInsertUI.h"
#include "questions/matching/VerticalLineUI.h"
#include "screens/dialogs/StartPanel.h"

namespace QuillbayTemplate {

// Taps two cards at a time: all pairs, or one that is none.
template<class Card, class F>
static Task<> Pair(Ptr<Pupil> pupil, List<Ptr<Card>> first, List<Ptr<Card>> second, F belongTogether, bool rightly)
{
    for (const Ptr<Card> one : first) {
        for (const Ptr<Card> other : second) {
            const bool isJoined = one->ConnectItem || other->ConnectItem;
            if (belongTogether(one, other) != rightly || one->ConnectItem == other || (isJoined && !rightly))
                continue;
            // Twice, when a card was chosen before.
            for (int tries = 0; tries < 2 && one && one->ConnectItem != other; ++tries) {
                co_await pupil->Tap(&one->GetNode());
                if (one && one->ConnectItem != other)
                    co_await pupil->Tap(&other->GetNode());
                if (!rightly)
                    co_return;
            }
        }
    }
}

template<class Screen>
static auto ByTheLogicOf(Ptr<Screen> screen)
{
    return [screen](const auto& one, const auto& other) {
        return screen->Logic().BelongTogether(one->OptionData, other->OptionData);
    };
}

static Task<> DrawLines(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<LinesSelectUI> lines = screen.As<LinesSelectUI>();
    co_await Pair(pupil, lines->left, lines->right, ByTheLogicOf(lines), rightly);
}
static const Pupil::Learns drawingLines(LinesSelectUI::ThisClass(), &DrawLines);

static Task<> Insert(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<SelectPicToInsertUI> places = screen.As<SelectPicToInsertUI>();
    co_await Pair(pupil, places->OptionItemList, places->SlotItemList, ByTheLogicOf(places), rightly);
}
static const Pupil::Learns inserting(SelectPicToInsertUI::ThisClass(), &Insert);

// Nothing is wrong before the answer is handed in.
static Task<> JoinHalves(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<VerticalLineUI> lines = screen.As<VerticalLineUI>();
    const auto BelongTogether
        = [](const auto& one, const auto& other) { return one->OptionData->Id == other->OptionData->Id; };
    co_await Pair(pupil, lines->left, lines->right, BelongTogether, rightly);
    if (rightly)
        co_await pupil->Tap(&lines->NextQuestionBtn->GetNode());
}
static const Pupil::Learns joiningHalves(VerticalLineUI::ThisClass(), &JoinHalves);

// All cards to where they belong, or one to somewhere else.
static Task<> Drag(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<DragUI> board = screen.As<DragUI>();
    for (const Ptr<DragItem> item : List<Ptr<DragItem>>(board->ItemList)) {
        co_await Until([board] { return !board || !board->DragingItem; });
        if (!board || item->isPlaced)
            continue;
        Ptr<Node> goal = item->goal;
        for (size_t i = 0; !rightly && goal == item->goal && i < board->places.size(); ++i)
            goal = board->places[i];
        co_await pupil->Drag(&item->GetNode(), goal);
        if (!rightly)
            co_return;
    }
}
static const Pupil::Learns dragging(DragUI::ThisClass(), &Drag);

// Whoever may start the question, does.
static Task<> StartAndDrag(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<DragSortUI> board = screen.As<DragSortUI>();
    if (!board->HasBegun())
        co_await pupil->Tap(&board->StartPanel->StartBtn->GetNode());
    // In a class, the others may have placed all words before the train is here.
    co_await Until([board] { return !board || board->HasBegun() || board->ThisQIsOver; });
    co_await Drag(pupil, screen, rightly);
}
static const Pupil::Learns sorting(DragSortUI::ThisClass(), &StartAndDrag);

}
