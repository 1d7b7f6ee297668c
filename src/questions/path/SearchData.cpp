#include "questions/path/SearchData.h"

#include "data/ResourceNames.h"

namespace QuillbayTemplate {

FIELDS(GameSearchData, Record, BGM, readEnterAudio, clickAudio, clickHint, hint, loadBG, hintDot, readBg,
    stage1QuesCount, loadBgm, overPanel, MoxiSpine, HinderSpine, BaoSpine, SmallFlower, BigFlower, SmokSpine,
    CaiDaiSpine)
FIELDS(SearchData, GameEventData, gameSearchData)
ALSO_NAMED(GameDataIllustrated, DataGameSearchBase)

GameSearchData::GameSearchData() : overPanel(std::make_shared<OverPanel>())
{
    overPanel->BgPanel = "Search/jieshu";
    overPanel->LeftPanel = "Search/chongwan";
    overPanel->RightPanel = "Search/jixu";
}

// ---- What the game needs

List<std::string> SearchData::GetSpineNameList() const
{
    const GameSearchData& data = gameSearchData;
    List<std::string> figures;
    for (const auto& look :
        { data.MoxiSpine, data.HinderSpine, data.BaoSpine, data.SmallFlower, data.BigFlower, data.SmokSpine })
        figures.push_back(look ? look->ResourcePath : "");
    return figures;
}

List<std::string> SearchData::GetAllAudioNameList() const
{
    const GameSearchData& data = gameSearchData;
    List<std::string> sounds { data.BGM, data.clickAudio, data.clickHint, data.hint, data.readEnterAudio,
        data.loadBgm };
    for (const auto& look : { data.MoxiSpine, data.HinderSpine, data.BaoSpine, data.SmallFlower, data.BigFlower,
             data.SmokSpine, data.CaiDaiSpine }) {
        if (look && look->SourceType == QuillbayConstant::SourceType::Spine)
            ResourceNames::AddNew(sounds, ResourceNames::SoundsOf(look));
    }
    return sounds;
}

}
