#pragma once
#include "data/DataSimple.h"
#include "questions/games/GameFigure.h"

namespace engine {
class Button;
class Text;
}

namespace QuillbayTemplate {

class CardFace;

// A large flash card: the picture on one side, the word with its pinyin on the other, and a sentence below. What is on
// it moves with its figure, which calls "ChangeState" at the moment of a turn when the other side comes to the front.
class ShowIconCtrl final : public GameFigure {
    HAS_FIELDS
public:
    Ptr<CardFace> Face;
    Ptr<Button> ThisBtn;
    Ptr<Node> ExampleSentencePanel;
    Ptr<Text> ShowExampleSentences;
    Ptr<Button> ExampleSoundPlay;
    Ptr<Node> GuidePoint; // where one taps to turn it

    using GameFigure::Init;
    void Init(const DataSimple& data, Ptr<QuillbayTemplate::BaseUI> baseUi, Shared<TemplateResourcesData> resData);
    Task<> PlayTransLateAni(); // it turns; ends as cancelled when it is turned again

private:
    void OnHappened(std::string event);
    void SetExampleSentences(const std::string& sentence);

    bool IsMain = true; // the picture is, or comes, in front
};

}
