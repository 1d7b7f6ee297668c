#pragma once
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {

// The screens inside a host app, which may end at any moment.
class SdkUiManager : public UIBaseManager {
    HAS_FIELDS
public:
    void UnloadOrvix(); // closes all of them
};

}
