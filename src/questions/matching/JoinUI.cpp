#include "questions/matching/JoinUI.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "questions/matching/LineBoard.h"
#include "questions/matching/LineCard.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(JoinUI, QSimpleBaseUI, board, leftItem, rightItem, lineItem, freeDot, chosenDot, joinedDot)

// Sentences are as large as their cards allow, but none so large that it seems to be the one that matters.
static Task<> WriteAlike(List<Ptr<LineCard>> column, int largest)
{
    std::vector<Ptr<Text>> texts;
    for (const Ptr<LineCard>& card : column) {
        card->ShowText->SetMaxSize(largest);
        const std::string& text = card->ShowText->GetText();
        if (!text.empty() && !Contains(text, "<size=")) // some bring a size of their own
            texts.push_back(card->ShowText);
    }
    co_await EndOfFrame(); // now they have their places
    std::erase(texts, nullptr);
    for (const Ptr<Text>& text : texts)
        largest = std::min(largest, text->DrawnSize() * 4 / 3);
    for (const Ptr<Text>& text : texts)
        text->SetMaxSize(largest);
}

void JoinUI::Build()
{
    const Sides sides = Deal();
    chosen = nullptr;
    board->lines->DestroyChildren();
    left = Fill(board->left, leftItem, sides.first);
    right = Fill(board->right, rightItem, sides.second);
    ShowPoints();
    Layout::Mark(board->GetNode());
}

List<Ptr<LineCard>> JoinUI::Fill(Ptr<Node> column, Ptr<Node> original, const List<Shared<OptionData>>& options)
{
    const auto cards = Utils::AddChildrenInLayoutGroup<LineCard>(column, original, int(options.size()));
    const bool isLeft = column == board->left;
    for (size_t i = 0; i < options.size(); ++i) {
        cards[i]->Init(options[i], int(i));
        cards[i]->isLeft = isLeft;
        cards[i]->ConnectItem = nullptr;
        cards[i]->tapped.Add(Bind(this, &JoinUI::OnTap));
    }
    WriteAlike(cards, original->Get<LineCard>()->ShowText->MaxSize());
    return cards;
}

void JoinUI::OnTap(Ptr<OptionCard> tapped)
{
    const Ptr<LineCard> card = tapped.As<LineCard>();
    if (!IsCanCtrl || !CanTake(*card) || card == chosen || Pointer::IsSecondTap())
        return;
    const Ptr<LineCard> before = std::exchange(chosen, card);
    if (before)
        before->SetLook(CardLook::Plain);
    if (before && before->isLeft != card->isLeft) {
        chosen = nullptr;
        Join(before, card);
    } else {
        card->SetLook(CardLook::Chosen);
    }
    ShowPoints();
}

void JoinUI::ShowPoints()
{
    for (const auto* column : { &left, &right }) {
        for (const Ptr<LineCard>& card : *column) {
            const bool isPossible = chosen && chosen->isLeft != card->isLeft;
            card->ShowPoint(card == chosen ? chosenDot
                    : card->ConnectItem    ? joinedDot
                    : isPossible           ? freeDot
                                           : nullptr);
        }
    }
}

void JoinUI::Connect(Ptr<LineCard> one, Ptr<LineCard> other)
{
    one->ConnectItem = other;
    other->ConnectItem = one;
    board->Draw(*lineItem, &one->Point->GetNode(), &other->Point->GetNode());
}

void JoinUI::Disconnect(Ptr<LineCard> card)
{
    if (!card->ConnectItem)
        return;
    const Ptr<Node> end = &card->Point->GetNode();
    for (const Ptr<JoinLine>& line : board->lines->AllBelow<JoinLine>()) {
        if (line->from == end || line->to == end)
            line->GetNode().Destroy();
    }
    card->ConnectItem->ConnectItem = nullptr;
    card->ConnectItem = nullptr;
}

}
