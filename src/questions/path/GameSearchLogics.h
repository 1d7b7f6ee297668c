#pragma once
#include "questions/games/GameContainerLogic.h"
#include "questions/games/GamePlayLogic.h"

namespace QuillbayTemplate {

class GameSearchUILogic final : public GamePlayLogic {
    HAS_FIELDS
public:
    void ReportData() override { } // the readings are reported, one by one
};
class GameSearchContainerLogic final : public GameContainerLogic {
    HAS_FIELDS
    const char* PlayedBy() const override { return "GameSearchUILogic"; }
};

}
