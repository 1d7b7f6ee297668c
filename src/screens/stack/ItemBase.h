#pragma once
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

// An option, a carrier, a hammer, a balloon: a part of a question's screen that is controlled like one.
class ItemBase : public BaseUI {
    HAS_FIELDS
public:
    std::string UId; // of the record that describes it
    int Index = 0; // its place among its like
};

}
