#pragma once
#include "questions/games/GameContainerLogic.h"
#include "questions/games/GamePlayLogic.h"

namespace QuillbayTemplate {

class CradGameLogic : public GamePlayLogic {
    HAS_FIELDS
public:
    int Score = 0;
    int failureCardCouples = 0; // tries that failed, since the cards were dealt

    using GamePlayLogic::GetStarNum; // what the reports tell
    static int GetStarNum(int failures); // for who looks only at those
};
class GameCardLogic final : public GameContainerLogic {
    HAS_FIELDS
    const char* PlayedBy() const override { return "CradGameLogic"; }
};

// Every pair is reported when it is found.
class GameBareelUILogic final : public CradGameLogic {
    HAS_FIELDS
public:
    int TotleClick = 0;

    void Init() override { TotleClick = 0; }
    void ReportPair(Shared<OptionData> pair, int round, bool isLastOfAll);

    int GetClickNum() override { return TotleClick / 2; }
    std::string GetReportCommitContent() override { return found ? found->Option : ""; }
    std::string GetReportPicPath() override;
    std::string GetRightOptionContent(DataSimple&) override { return GetReportCommitContent(); }
    int GetRightOptionContentCharNum(DataSimple&) override;

private:
    Shared<OptionData> found; // only while it is reported
};
class GameBareelContainerLogic final : public GameContainerLogic {
    HAS_FIELDS
    const char* PlayedBy() const override { return "GameBareelUILogic"; }
};

}
