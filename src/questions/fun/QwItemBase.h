#pragma once
#include "data/DataSimple.h"
#include "screens/animation/FunGuideBase.h"

namespace engine {
class Button;
}

namespace QuillbayTemplate {

// A thing of a fun activity's scene that the pupil acts on, often an option of the question.
class QwItemBase : public FunGuideBase {
    HAS_FIELDS
public:
    Ptr<Text> ShowMsg; // the option's words, if they are shown
    std::string bone = "GD"; // the bone of a figure that the words ride on
    Ptr<Node> CorrectImage; // a tick, or none
    Ptr<Button> ThisBtn;
    Shared<QuillbayTemplate::OptionData> OptionData; // or none
    Event<Ptr<QwItemBase>> tapped; // told to the question that it is dealt for

    QwItemBase() { catchesTaps = true; }
    using FunGuideBase::Init;
    virtual void Init(Shared<TemplateResourcesData> resData, Shared<QuillbayTemplate::OptionData> optionData,
        Ptr<QuillbayTemplate::BaseUI> baseUI);
    void SetSelect(); // it was the right one
    std::string Face() const; // by which the pupil knows it: its words, else its look

private:
    void OnTap() { tapped(this); }
};

}
