#pragma once
#include "engine/ui/Button.h"

namespace QuillbayTemplate {

using namespace engine;

class ConfirmLogic;

// A screen whose answer nobody judges before the pupil hands it in.
struct HandsIn {
    virtual bool IsAnswered() const = 0; // completely, rightly or not
    virtual void WriteDown(ConfirmLogic& logic) const = 0;
};

// The green arrow with which that is done. It is there while the answer is complete.
class HandInButton final : public Button {
    HAS_FIELDS
public:
    void Check(); // the answer has changed
    void Click() override;
};

}
