#pragma once
#include "engine/scene/Component.h"

namespace QuillbayTemplate {

// Sends the reports while a lesson is played. Each record knows its address, so there is nothing to set up.
class QuillbayNetwork : public engine::Component {
    HAS_FIELDS
public:
    void EveryFrame() override;
};

// Sends the records of live classes.
class QuillbayLiveNetwork : public engine::Component {
    HAS_FIELDS
public:
    void EveryFrame() override;
};

}
