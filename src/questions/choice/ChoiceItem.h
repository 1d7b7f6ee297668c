#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
}

namespace QuillbayTemplate {

using namespace engine;

class ChoiceUI;
struct OptionData;

// One of the options to choose from.
class ChoiceItem : public Component {
    HAS_FIELDS
public:
    Ptr<Node> ParentPanel; // what shakes
    Ptr<Image> Bg; // the frame
    Ptr<Image> CorrectImage; // the tick
    Ptr<Button> ThisBtn;

    Shared<QuillbayTemplate::OptionData> OptionData;

    void Init(Shared<QuillbayTemplate::OptionData> optionData, Ptr<ChoiceUI> choice);
    void SetSelect(); // it was right
    virtual void SetFrame(bool isChosen);
    void PlayShake();

protected:
    virtual void ShowOption() { }

    Ptr<ChoiceUI> screen;

private:
    void OnTap();
};

}
