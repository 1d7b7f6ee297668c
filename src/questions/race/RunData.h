#pragma once
#include "data/GameData.h"

namespace QuillbayTemplate {

// What is not named in these is as in the template.
struct LoadRunData : Record {
    HAS_FIELDS
    std::string BGName, LoadBgNameOne, LoadBgNameTwo, LoadIconName, ChartletName;
};
struct StartRunData : Record {
    HAS_FIELDS
    std::string BgName;
    float LimitedTime = 0;
    std::string BgAudio; // of the whole game
    std::string StartAudioName; // asks to choose a runner
    List<Shared<TemplateResourcesData>> ResourcesListData; // the runners, as they stand there
};
struct MainRunData : Record {
    HAS_FIELDS
    std::string StartAudioName, DownTimeAudio, CheersAudioName, ShowQuestionPanelAudio, ErrorAudio;
    List<std::string> OverAudioName; // one for each runner that may win
    List<std::string> WinAudioName, ErroeAudioName; // any one of them, after a right answer and after a wrong one
    Shared<TemplateResourcesData> TerminusSpine, AudienceSpine; // the ribbon at the end, and who looks on
    List<Shared<TemplateResourcesData>> ResourcesListData; // the runners, in the order of their numbers
    std::string BgName, BgAudio, qipaoxianName, arrowImgName, WoodlmgHeadName;
    float LimitedTime = 0;
    int MountType = 0;
    std::string optionsBG, optionsErrorBG, optionsRightBG, optionsRight, optionsError;
};
struct RunOverUI : Record {
    HAS_FIELDS
    std::string LeftUI = "Run/ico-paobu-zaiwan", RightUI = "Run/ico-paobu-jixu", BgUI = "Run/ico-paobu-jieshu";

    RunOverUI() = default;
    RunOverUI(std::string leftUIPath, std::string bgUIPath, std::string RightUIPath);
};
struct OverRunData : Record {
    HAS_FIELDS
    std::string BgName, BgAudio, PodiumImgName, OverAudioName;
    float LimitedTime = 0;
    Shared<TemplateResourcesData> CaiDaiSpine; // ribbons in the air
    List<Shared<TemplateResourcesData>> ResourcesListData; // the runners, as they stand on the podium
    RunOverUI runOverUI;
};
struct GameRunData : Record {
    HAS_FIELDS
    std::string skyBG, paodaoBG;
    QuillbayTemplate::LoadRunData LoadRunData;
    QuillbayTemplate::StartRunData StartRunData;
    QuillbayTemplate::MainRunData MainRunData;
    QuillbayTemplate::OverRunData OverRunData;
};

struct RunData : GameEventData {
    HAS_FIELDS
    Shared<QuillbayTemplate::GameRunData> GameRunData = std::make_shared<QuillbayTemplate::GameRunData>();

    void AfterRead() override;
    void SetBackgroundMusic(const std::string& music) override;
    List<std::string> GetBgList() const override;
    List<std::string> GetSpineNameList() const override;
    List<std::string> GetSpriteNameList() const override;
    List<std::string> GetAllAudioNameList() const override;

private:
    List<Shared<TemplateResourcesData>> Figures() const;
};

}
