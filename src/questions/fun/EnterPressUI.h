#pragma once
#include "engine/ui/Pointer.h"
#include "questions/fun/EnterUI.h"

namespace QuillbayTemplate {

// A thing that goes on only while it is held; or by itself, once its animation calls out "goesOn": a chick that is out
// of its egg waits for nobody.
class EnterPressItemCtrl final : public EnterItemCtrl, public TakesPresses {
    HAS_FIELDS
public:
    bool IsPlayOver = false, StartPlayRightAni = false; // it has gone to its end; it has been held at all

    void Reset() override;
    bool CheckIsHitOver() const override { return IsPlayOver; }

    void OnPointerDown(const PointerEvent&) override { Hold(1); }
    void OnPointerUp(const PointerEvent&) override { Hold(-1); }
    void Hold(int more); // or fewer fingers

private:
    void OnHappened(std::string what);

    int fingers = 0;
    bool goesOn = false;
};

// Things are held until they have gone to their end.
class EnterPressUI : public EnterUI {
    HAS_FIELDS
public:
    Task<> Run(Ptr<EnterPressItemCtrl> item); // its first touch

protected:
    void Build() override;
};

}
