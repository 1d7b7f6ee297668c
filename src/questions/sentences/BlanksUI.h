#pragma once
#include "lesson/QSimpleBaseUI.h"
#include "questions/matching/HandInButton.h"

namespace engine {
class DashedFrame;
}

namespace QuillbayTemplate {

class MatchCard;
class OptionCard;

// Where a word is missing.
class Blank final : public Component {
    HAS_FIELDS
public:
    Ptr<DashedFrame> frame; // around the word's place
    Colour plain, chosen; // of its line

    std::string RightWord;
    Ptr<MatchCard> word; // that lies there

    void Init(const std::string& rightWord);
    void SetChosen(bool on);
    void SetWord(Ptr<MatchCard> card); // none: it is empty again
};

// A tap on a word and one on a blank, in either order, put the word there; one more sends it home. When no blank is
// left, the answer can be handed in.
class BlanksUI : public QSimpleBaseUI, public HandsIn {
    HAS_FIELDS
public:
    Ptr<Node> OptionItemParent, OptionItem; // holds the homes of the words; the original of one, with its card
    Ptr<HandInButton> NextBtn;
    float MoveTime = 0.1f;
    bool replaces = false; // a word that was chosen takes the place of another
    std::string landing; // the sound of a word that comes to its blank

    bool IsAnswered() const override;
    void WriteDown(ConfirmLogic& logic) const override;

protected:
    ConfirmLogic& Logic() const;
    // What belongs together in the reports, and the words to choose from.
    void Deal(List<List<Ptr<Blank>>> blanks, const List<std::string>& words);
    List<std::string> RightWords() const;

private:
    void OnWord(Ptr<OptionCard> card);
    void OnBlank(Ptr<Blank> blank);
    void Choose(Ptr<MatchCard> card);
    void Choose(Ptr<Blank> blank);
    void Fill();
    void Empty(Ptr<Blank> blank);
    Task<> Fly(Ptr<MatchCard> card, Ptr<Blank> blank);

    List<List<Ptr<Blank>>> groups;
    Ptr<MatchCard> chosenWord;
    Ptr<Blank> chosenBlank;
};

}
