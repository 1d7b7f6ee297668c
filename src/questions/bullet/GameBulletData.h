#pragma once
#include "data/GameData.h"
#include "lesson/GameOverTipUI.h"

namespace QuillbayTemplate {

struct GameBulletData : Record {
    HAS_FIELDS
    int LimitedTime = 60; // seconds
    // Looks: the launcher, what is seen where it hits, and the friend beside it; carriers, ordinary and special.
    List<Shared<TemplateResourcesData>> ResourcesListData;
    std::string BgAudio, BulletTimeAudio, BulletOverAudio;
    std::string ProgressBgName, ProgressBgAudio; // while it loads
    List<Shared<OptionData>> OptionList; // of samples: in a lesson, the question has the words
    List<std::string> ErrorOptionList;
    Shared<OverPanel> overPanel
        = std::make_shared<OverPanel>("Bullet/ico-ys-reward", "Bullet/ico-ys-again", "Bullet/ico-ys-continue");

    static const char* const jsonStr; // a sample
    static Shared<GameBulletData> CreateTestMapData();
};

struct BulletData : GameEventData {
    HAS_FIELDS
    QuillbayTemplate::GameBulletData GameBulletData;

    void AfterRead() override { ReadJsonData(GameBulletData); }
    void SetBackgroundMusic(const std::string& music) override { GameBulletData.BgAudio = music; }
    List<std::string> GetBgList() const override;
    List<std::string> GetSpineNameList() const override;
    List<std::string> GetSpriteNameList() const override;
    List<std::string> GetAllAudioNameList() const override;

private:
    List<Shared<TemplateResourcesData>> Figures() const;
};

}
