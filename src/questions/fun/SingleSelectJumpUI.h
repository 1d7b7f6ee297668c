#pragma once
#include "questions/fun/FunChoiceUI.h"

namespace QuillbayTemplate {

class EndlessBackdrop;

// A character jumps from word to word. Then the world moves on, until it stands where it stood, before new words.
class SingleSelectJumpUI final : public FunChoiceUI {
    HAS_FIELDS
public:
    Ptr<Node> ItemParent; // of the words
    Ptr<EndlessBackdrop> world;

protected:
    void BuildScene() override;
    Task<> PlayEntrance() override;
    Task<> PlayRight(Item item) override;
    Task<> PlayWrong(Item item) override;

private:
    void InitOptionList();
    Task<> PlayMoveNextPos();
    Ptr<Node> Ladder() const; // what the character stands on: the first of the decorations, if there is any

    Vec3 ground, stand; // where Ladder() and the character are as a question begins
    Vec3 MoveDis; // of the jump that was made
};

}
