#include "questions/tiles/EliminateData.h"

#include "data/ResourceNames.h"

namespace QuillbayTemplate {

FIELDS(BoomItemData, Record, ItemSpriteName, ItemBgSpriteName, RightAudioList)
FIELDS(GameOverAssetData, Record, PanelBg, LeftPath, RightPath)
FIELDS(BoomMapData, Record, BgName, BgAudioName, StartAudioName, GameOverAudioName, ItemDataList, LimitedTime,
    GetSourcesDataList, GameOverAssetData)
FIELDS(DataGameEliminate, GameEventData, BoomMapData)
ALSO_NAMED(DataGameBase, DataGameBaseEliminate)

// "background|picture"; a single name is the picture.
BoomItemData::BoomItemData(const OptionData& option) : RightAudioList(ResourceNames::In(option.AudioName))
{
    const std::vector<std::string> pictures = Split(option.PicName, "|");
    ItemBgSpriteName = pictures.size() > 1 ? pictures[0] : "";
    ItemSpriteName = pictures[pictures.size() > 1];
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
