#pragma once
#include "data/GameData.h"
#include "engine/core/Enum.h"
#include "lesson/GameOverTipUI.h"

namespace QuillbayTemplate {

// What stands beside a road and behind it: pictures.
struct GameRacingCardMidBgData : Record {
    HAS_FIELDS
    std::string LeftBgPath, RightBgPath, MidBgPath;
};

NAMED_ENUM(RoadKind, Start, Ordinary, AfterMistake, End, Fork)

// A stretch of the drive. The ordinary ones take turns.
struct GameRacingCardMapData : Record {
    HAS_FIELDS
    std::string DownBgPrefab;
    std::string RoadPrefabName, BifurcationRoadName; // templates of its road, and of its fork
    RoadKind MapType = RoadKind::Start;
    GameRacingCardMidBgData MidData;
};

// What is not named here is as in the template. Voices and sounds have names that the player knows.
struct GameRacingcarData : Record {
    HAS_FIELDS
    std::string PrefabName, GameOverTipName;
    std::string BgAudio = "RacingCarBGM";
    std::string LoadingBgName, LoadingAudio;
    int ObstacleNum = 15,
        StarNum = 15; // pieces of road that carry something after a wrong answer, and after a right one
    List<Shared<TemplateResourcesData>> ResourcesIDList;
    List<Shared<GameRacingCardMapData>> MapData;
    Shared<OverPanel> overPanel = std::make_shared<OverPanel>(
        "RacingCar/bg-mutongzairu-1", "RacingCar/ico-saiche-zaiwan-1", "RacingCar/ico-saiche-jixu-1");
    std::string AnswerItemBgNormal = "RacingCar/AnswerItemBgNormal", AnswerItemBgRight = "RacingCar/AnswerItemBgRight",
                AnswerItemBgError = "RacingCar/AnswerItemBgError"; // cards
    std::string StartTsAudio, StartGame = "mp3-chufa";
    std::string StartGuideAudio = "mp3-kaishi", GuideAudio = "mp3-bianhuan";
    std::string OverGame = "mp3-gongxi", GameOverMoxiAudio = "mp3--moxi-ye",
                GameOverTipShowAudio = "GameOverTipShowAudio";
    std::string MoxiHelloAudio = "mp3--moxi-nihao", MoxiPraiseAudio = "mp3-taibangle";
    std::string LaneChange = "LaneChange", CarTurnAudio = "CarTurnAudio";
    std::string AnswerErrorAudio = "AnswerErrorAudio", AnswerRightAudio = "AnswerRightAudio";
    std::string HitPuddleAudio = "HitPuddleAudio", HitStarAudio = "HitStarAudio", HitStoneAudio = "HitStoneAudio";
    std::string ShowQuestionPanelAudio = "ShowQuestionPanelAudio";
};

struct RacingCarData : GameEventData {
    HAS_FIELDS
    Shared<QuillbayTemplate::GameRacingcarData> GameRacingcarData
        = std::make_shared<QuillbayTemplate::GameRacingcarData>();

    void AfterRead() override;
    void SetBackgroundMusic(const std::string& music) override { GameRacingcarData->BgAudio = music; }
    List<std::string> GetBgList() const override;
    List<std::string> GetSpineNameList() const override;
    List<std::string> GetSpriteNameList() const override;
    List<std::string> GetAllAudioNameList() const override;
};

}
