#pragma once
#include "engine/graphics/Sprite.h"
#include "questions/games/GameSecondBaseUI.h"

namespace QuillbayTemplate {

class GameSingleLogic;
class OptionCard;
class QuestionPanelUI;

// The cards as a race's settings name them; what they don't name is as in the template.
struct CardPictures {
    std::string plain, right, wrong; // frames
    std::string rightMark, wrongMark;
};

// The panel on which a race asks its questions. It shows a sound, a picture or a text, and words or pictures to choose
// from, as the question has them; the first tap decides. What the pupil is told then, and what follows, is the race's.
class RaceQuestionUI final : public GameSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<QuestionPanelUI> QuestionPanel;
    Ptr<Node> Parent; // of the cards
    Ptr<Node> WordItem, PictureItem; // their originals
    Ptr<Text> ShowTsMsg;
    Ptr<Image> ImageQuestion; // in a frame
    Ptr<Sprite> wrongMark; // on a card that was not the right one

    // What differs between the races.
    bool shuffles = false;
    bool introducesFirst = false; // taps count once the introduction has been heard; else at once
    float hintTime = 0; // after so many seconds of silence the cards grow in turn; 0: never
    float optionPanelBigMul = 1; // how much they grow; the right one does, too

    CardPictures pictures;

    // Ends with the card that the pupil takes.
    Task<Ptr<OptionCard>> Ask(Shared<DataSimple> question, Ptr<GameLogicBase> game);
    void ShowResult(Ptr<OptionCard> card); // whether it was right
    void ShowAnswer(); // which card would have been right
    Task<> Leave();

    Task<> PlayStartAudio() override;
    Task<> PlayAudio(std::string source) override;
    void SetSoundBtEvent() override;
    void WhenDisabled() override;

protected:
    void Build() override;

private:
    void ShowQuestion();
    void DealCards();
    void OnTap(Ptr<OptionCard> card);
    List<Ptr<Node>> CardNodes() const;
    Task<> Hint(CancelToken now);

    Ptr<GameSingleLogic> logic;
    List<Ptr<OptionCard>> cards;
    Ptr<OptionCard> taken;
    CancelSource hinting;
};

}
