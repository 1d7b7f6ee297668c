#include "questions/tiles/EliminateData.h"

#include "data/ResourceNames.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(BoomItemData, Record, ItemSpriteName, ItemBgSpriteName, RightAudioList)
FIELDS(GameOverAssetData, Record, PanelBg, LeftPath, RightPath)
FIELDS(BoomMapData, Record, BgName, BgAudioName, StartAudioName, GameOverAudioName, ItemDataList, LimitedTime,
    GetSourcesDataList, GameOverAssetData)
FIELDS(DataGameEliminate, GameEventData, BoomMapData)
ALSO_NAMED(DataGameBase, DataGameBaseEliminate)

GameOverAssetData::GameOverAssetData(std::string panelBg, std::string leftPath, std::string rightPath)
    : PanelBg(std::move(panelBg)), LeftPath(std::move(leftPath)), RightPath(std::move(rightPath))
{
}

Shared<BoomMapData> BoomMapData::createTestMapData()
{
    const auto map = std::make_shared<BoomMapData>();
    map->GameOverAssetData = { "Eliminate/ico-xxl-reward", "Eliminate/ico-xxl-again", "Eliminate/ico-xxl-continue" };
    map->BgAudioName = "testAudio";
    map->StartAudioName = "GameStartAudio";
    map->GameOverAudioName = "GameOverAudio";
    map->BgName = "U24_bj6";
    for (const char* picture : { "Clock", "Gift", "Spiral", "Teddy", "LifePreserver" }) {
        const auto item = std::make_shared<BoomItemData>();
        map->ItemDataList.push_back(item);
        item->ItemSpriteName = Format("Eliminate/{0}", picture);
        item->ItemBgSpriteName = "Eliminate/Blue";
        for (int size = 3; size <= 7; ++size)
            item->RightAudioList.push_back(Format("{0}-Commbo{1}", map->ItemDataList.size(), size));
        QuillDebug::Log(Join(item->RightAudioList, "|") + "|");
    }
    return map;
}

// "background|picture"; a single name is the picture.
BoomItemData::BoomItemData(const OptionData& option) : RightAudioList(ResourceNames::In(option.AudioName))
{
    const std::vector<std::string> pictures = Split(option.PicName, "|");
    ItemBgSpriteName = pictures.size() > 1 ? pictures[0] : "";
    ItemSpriteName = pictures[pictures.size() > 1];
}

void DataGameEliminate::AfterRead()
{
    ReadJsonData(BoomMapData);
    if (BoomMapData.GetSourcesDataList.empty()) // or nobody could win a point
        BoomMapData.GetSourcesDataList = QuillbayTemplate::BoomMapData().GetSourcesDataList;
}

List<std::string> DataGameEliminate::GetSpriteNameList() const
{
    List<std::string> pictures;
    for (const Shared<BoomItemData>& item : BoomMapData.ItemDataList)
        pictures.insert(pictures.end(), { item->ItemBgSpriteName, item->ItemSpriteName });
    return pictures;
}

List<std::string> DataGameEliminate::GetAllAudioNameList() const
{
    List<std::string> sounds { BoomMapData.BgAudioName, BoomMapData.StartAudioName, BoomMapData.GameOverAudioName };
    for (const Shared<BoomItemData>& item : BoomMapData.ItemDataList)
        sounds.insert(sounds.end(), item->RightAudioList.begin(), item->RightAudioList.end());
    return sounds;
}

}
