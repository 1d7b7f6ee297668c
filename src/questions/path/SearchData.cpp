#include "questions/path/SearchData.h"

#include "data/ResourceNames.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(GameSearchData, Record, BGM, readEnterAudio, clickAudio, clickHint, hint, loadBG, hintDot, readBg,
    stage1QuesCount, loadBgm, overPanel, MoxiSpine, HinderSpine, BaoSpine, SmallFlower, BigFlower, SmokSpine,
    CaiDaiSpine)
FIELDS(SearchData, GameEventData, gameSearchData)
ALSO_NAMED(GameDataIllustrated, DataGameSearchBase)

std::string SearchData::CreatSearchJson()
{
    SearchData sample;
    sample.GameModeID = 7;
    sample.GameOverUIName = "GameUI/GameSearchOverTip";
    sample.DataClassName = "QuillbayTemplate.GameSearchData";
    sample.BgName = "bg-search";
    GameSearchData& game = sample.gameSearchData;
    game.BGM = "8-BGM";
    game.clickAudio = "8-dianji";
    game.clickHint = "8-dianyidian";
    game.hint = "8-zhaodao";
    game.loadBG = "bg-searchLoad";
    game.hintDot = "Search/luxian";
    game.readBg = "Search/tiban";
    game.readEnterAudio = "8-dahua";
    game.stage1QuesCount = 2;
    sample.JsonData = ToJson(game);
    return ToJson(sample);
}

std::string SearchHelper::CreatSearchDataJson()
{
    const std::string sample = SearchData::CreatSearchJson();
    if (sample.empty())
        QuillDebug::Log("searchData is empty");
    return sample;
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
