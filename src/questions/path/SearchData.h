#pragma once
#include "data/GameData.h"
#include "lesson/GameOverTipUI.h"

// The way through the grid, as lessons describe it.
namespace QuillbayTemplate {

struct GameSearchData : Record {
    HAS_FIELDS
    std::string BGM;
    std::string readEnterAudio; // before a word is read aloud
    std::string clickAudio;
    std::string hint, clickHint; // what is to be done; that the way is ready to be gone
    std::string loadBG, loadBgm; // while it loads
    std::string hintDot, readBg; // pictures: of the dots along the way, and behind the word
    int stage1QuesCount = 0; // rounds that go step by step, two at least
    Shared<OverPanel> overPanel = std::make_shared<OverPanel>("Search/jieshu", "Search/chongwan", "Search/jixu");
    // Looks: the walker, the stones, the goal; the flowers there and around the word, the smoke out of which all come.
    Shared<TemplateResourcesData> MoxiSpine, HinderSpine, BaoSpine, SmallFlower, BigFlower, SmokSpine, CaiDaiSpine;

    void CreatSearchData() { } // whoever makes one fills it
};

struct SearchData : GameEventData {
    HAS_FIELDS
    GameSearchData gameSearchData;

    static std::string CreatSearchJson(); // a sample, as text
    void SetBackgroundMusic(const std::string& music) override { gameSearchData.BGM = music; }
    List<std::string> GetBgList() const override { return { BgName, gameSearchData.loadBG }; }
    List<std::string> GetSpriteNameList() const override { return { gameSearchData.hintDot, gameSearchData.readBg }; }
    List<std::string> GetSpineNameList() const override;
    List<std::string> GetAllAudioNameList() const override;
};

namespace SearchHelper {
std::string CreatSearchDataJson();
}

}
