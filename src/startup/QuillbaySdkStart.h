#pragma once
#include "startup/QuillbayStart.h"

namespace QuillbayTemplate {

// Starts a lesson that comes from the servers, inside a host app.
class QuillbaySdkStart : public QuillbayStart {
    HAS_FIELDS
public:
    Ptr<Node> SDKUIContainer; // of the tool bar

    Task<> Init() override;
    void EveryFrame() override;
};

}
