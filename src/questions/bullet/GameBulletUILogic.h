#pragma once
#include "questions/games/GameContainerLogic.h"
#include "questions/games/GamePlayLogic.h"

namespace QuillbayTemplate {

// Keeps the words that were shot, right or wrong.
class GameBulletUILogic final : public GamePlayLogic {
    HAS_FIELDS
public:
    void Init() override { CommintOption.clear(); }
    void Shoot(const std::string& word) { CommintOption.push_back(word); }

    int GetClickNum() override { return int(CommintOption.size()); }
    std::string GetReportCommitContent() override { return Join(CommintOption, ","); }
    std::string GetOptions(DataSimple& data) override; // the right words, then the wrong ones
    std::string GetRightOptionContent(DataSimple& data) override { return data.GetOptions(); }

private:
    std::vector<std::string> CommintOption;
};
class GameBulletContainerLogic final : public GameContainerLogic {
    HAS_FIELDS
    const char* PlayedBy() const override { return "GameBulletUILogic"; }
};

}
