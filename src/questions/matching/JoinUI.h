#pragma once
#include "engine/graphics/Sprite.h"
#include "lesson/QSimpleBaseUI.h"
#include "questions/matching/Sides.h"

namespace QuillbayTemplate {

class LineBoard;
class LineCard;
class OptionCard;

// Cards in two columns. A tap chooses one; a tap on the other side then joins the two.
class JoinUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<LineBoard> board;
    Ptr<Node> leftItem, rightItem, lineItem; // the originals of the cards and of a line
    Ptr<Sprite> freeDot, chosenDot, joinedDot; // where a line can end, begins, and ends

    List<Ptr<LineCard>> left, right; // from top to bottom

protected:
    void Build() override;
    virtual Sides Deal() = 0; // shuffled
    virtual bool CanTake(const LineCard& card) const = 0;
    virtual void Join(Ptr<LineCard> first, Ptr<LineCard> second) = 0;

    void Connect(Ptr<LineCard> one, Ptr<LineCard> other);
    void Disconnect(Ptr<LineCard> card);

private:
    List<Ptr<LineCard>> Fill(Ptr<Node> column, Ptr<Node> original, const List<Shared<OptionData>>& options);
    void OnTap(Ptr<OptionCard> card);
    void ShowPoints();

    Ptr<LineCard> chosen;
};

}
