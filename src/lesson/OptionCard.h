#pragma once
#include "engine/core/Enum.h"
#include "engine/ui/Pointer.h"
#include "screens/stack/ItemBase.h"

namespace engine {
class Button;
class Image;
class Sprite;
class Text;
}

namespace QuillbayTemplate {

class SoundSign;
struct OptionData;

// Chosen is orange and right is green: one look for both would tell the answer.
NAMED_ENUM(CardLook, Plain, Chosen, Right, Wrong)

// What an option stands on, in every kind of question. It shows of the option what its template has a place for.
class OptionCard : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Node> ParentPanel; // what shakes
    Ptr<Image> Bg; // the frame
    Ptr<Sprite> plainFrame, chosenFrame, rightFrame, wrongFrame; // the frame's picture in each look
    Ptr<Image> CorrectImage, ErrorImage; // the tick, and the cross
    Ptr<Button> ThisBtn;

    Ptr<Image> ShowPic; // the option's picture
    Ptr<Text> ShowMsg; // the option's words
    Ptr<Text> Option; // the option's letter
    std::string afterLetter;
    Ptr<SoundSign> Sound; // the sign that the option can be heard
    bool picturesForWords = false; // words are shown only where there is no picture

    Shared<QuillbayTemplate::OptionData> OptionData;
    Event<Ptr<OptionCard>> tapped;

    using ItemBase::InitUI;
    virtual void Init(Shared<QuillbayTemplate::OptionData> optionData, int index);
    virtual void SetLook(CardLook look);
    void SetErrorSign() { SetLook(CardLook::Wrong); }
    void SetErrorType() { SetLook(CardLook::Wrong); }
    void SetSelectType(bool isRight, bool closeAll)
    {
        SetLook(closeAll ? CardLook::Plain : isRight ? CardLook::Right : CardLook::Wrong);
    }
    void PlayShake();
    virtual std::string Face() const; // by which the pupil knows the option

private:
    void OnTap() { tapped(this); }
};

// Beside a card that is to be tapped: it shakes when somebody tries to drag it away, and that is no mistake.
class TapOnly final : public Component, public TakesDrags {
    HAS_FIELDS
public:
    float Slip(Vec2) const override { return 100; }
    void OnBeginDrag(const PointerEvent& event) override;
};

}
