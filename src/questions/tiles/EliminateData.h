#pragma once
#include "data/GameData.h"

// Match three, as lessons describe it.
namespace QuillbayTemplate {

struct BoomItemData : Record {
    HAS_FIELDS
    std::string ItemSpriteName, ItemBgSpriteName;
    List<std::string> RightAudioList; // for a line of three, of four and so on

    BoomItemData() = default;
    explicit BoomItemData(const OptionData& option);
};

struct GameOverAssetData : Record {
    HAS_FIELDS
    std::string PanelBg, LeftPath, RightPath;

    GameOverAssetData() = default;
    GameOverAssetData(std::string panelBg, std::string leftPath, std::string rightPath);
};

struct BoomMapData : Record {
    HAS_FIELDS
    std::string BgName, BgAudioName, StartAudioName, GameOverAudioName;
    List<Shared<BoomItemData>> ItemDataList; // only what it may need; the tiles come from the question
    float LimitedTime = 75; // of a round, in seconds
    List<int> GetSourcesDataList { 50, 100, 150, 200, 300 }; // points for a line of three, of four and so on
    QuillbayTemplate::GameOverAssetData GameOverAssetData;

    static Shared<BoomMapData> createTestMapData();
};

struct DataGameEliminate : GameEventData {
    HAS_FIELDS
    QuillbayTemplate::BoomMapData BoomMapData;

    void AfterRead() override;
    List<std::string> GetBgList() const override { return { BgName }; }
    List<std::string> GetSpriteNameList() const override;
    List<std::string> GetAllAudioNameList() const override;
};

}
