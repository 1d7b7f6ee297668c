#include "questions/car/RacingCarData.h"

#include "data/ResourceNames.h"

namespace QuillbayTemplate {

FIELDS(GameRacingCardMidBgData, Record, LeftBgPath, RightBgPath, MidBgPath)
FIELDS(GameRacingCardMapData, Record, DownBgPrefab, RoadPrefabName, BifurcationRoadName, MapType, MidData)
FIELDS(GameRacingcarData, Record, PrefabName, GameOverTipName, BgAudio, LoadingBgName, LoadingAudio, ObstacleNum,
    StarNum, ResourcesIDList, MapData, overPanel, AnswerItemBgNormal, AnswerItemBgRight, AnswerItemBgError,
    StartTsAudio, StartGame, StartGuideAudio, GuideAudio, OverGame, GameOverMoxiAudio, GameOverTipShowAudio,
    MoxiHelloAudio, MoxiPraiseAudio, LaneChange, CarTurnAudio, AnswerErrorAudio, AnswerRightAudio, HitPuddleAudio,
    HitStarAudio, HitStoneAudio, ShowQuestionPanelAudio)
FIELDS(RacingCarData, GameEventData, GameRacingcarData)
ALSO_NAMED(GameDataPlain, DataGameBaseRacingCarData)

void RacingCarData::AfterRead()
{
    if (!GameRacingcarData) // it was null
        GameRacingcarData = std::make_shared<QuillbayTemplate::GameRacingcarData>();
    if (!GameRacingcarData->overPanel) // so was this
        GameRacingcarData->overPanel = std::make_shared<OverPanel>();
}

// ---- What the game needs

List<std::string> RacingCarData::GetBgList() const
{
    return ResourceNames::Filled({ BgName, GameRacingcarData->LoadingBgName });
}

List<std::string> RacingCarData::GetSpineNameList() const
{
    List<std::string> figures;
    for (const Shared<TemplateResourcesData>& figure : GameRacingcarData->ResourcesIDList)
        ResourceNames::Add(figures, { figure->ResourcePath });
    return figures;
}

List<std::string> RacingCarData::GetSpriteNameList() const
{
    const QuillbayTemplate::GameRacingcarData& game = *GameRacingcarData;
    List<std::string> pictures = ResourceNames::Filled({ game.AnswerItemBgError, game.AnswerItemBgRight,
        game.AnswerItemBgNormal, game.overPanel->LeftPanel, game.overPanel->RightPanel });
    for (const Shared<GameRacingCardMapData>& map : game.MapData)
        ResourceNames::Add(pictures, { map->MidData.MidBgPath, map->MidData.LeftBgPath, map->MidData.RightBgPath });
    return pictures;
}

List<std::string> RacingCarData::GetAllAudioNameList() const
{
    const QuillbayTemplate::GameRacingcarData& game = *GameRacingcarData;
    List<std::string> sounds = ResourceNames::Filled({ game.BgAudio, game.StartTsAudio });
    for (const Shared<TemplateResourcesData>& figure : game.ResourcesIDList)
        ResourceNames::Add(sounds, ResourceNames::SoundsOf(figure));
    ResourceNames::Add(sounds,
        { game.StartGuideAudio, game.GuideAudio, game.StartGame, game.OverGame, game.GameOverMoxiAudio,
            game.MoxiHelloAudio, game.MoxiPraiseAudio, game.CarTurnAudio, game.LaneChange, game.GameOverTipShowAudio,
            game.AnswerErrorAudio, game.AnswerRightAudio, game.HitPuddleAudio, game.HitStarAudio, game.HitStoneAudio });
    return sounds;
}

}
