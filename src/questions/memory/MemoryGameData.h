#pragma once
#include "data/GameData.h"
#include "lesson/GameOverTipUI.h"

// The two memory games: cards to turn, and barrels to open.
namespace QuillbayTemplate {

struct CardData : Record {
    HAS_FIELDS
    std::string Description, PrefabName;
    float LimitedTime = 0;
    List<Shared<TemplateResourcesData>>
        ResourcesIDList; // looks: of the end, then of the cards; the others by their kind
    QuillbayTemplate::MountType MountType = QuillbayTemplate::MountType::Picture;
    std::string StartTsAudio, BgAudio, OverAudio;
    List<Shared<DataGameQuestion>> cardQuestion;
    Shared<OverPanel> overPanel
        = std::make_shared<OverPanel>("Card/ico-paobu-jieshu", "Card/ico-paobu-zaiwan", "Card/ico-paobu-jixu");

    // Barrels only.
    std::string ProgressBgName, ProgressBgAudio; // while they load
    std::string BareelAudio; // of two that bump into each other

    Shared<TemplateResourcesData> EndLook() const { return Look(0); }
    Shared<TemplateResourcesData> CardLook() const { return Look(1); }

private:
    Shared<TemplateResourcesData> Look(size_t index) const;
};

struct CardGameEventData : GameEventData {
    HAS_FIELDS
    QuillbayTemplate::CardData CardData;

    void AfterRead() override { ReadJsonData(CardData); }
    void SetBackgroundMusic(const std::string& music) override { CardData.BgAudio = music; }
    List<std::string> GetBgList() const override;
    List<std::string> GetSpineNameList() const override;
    List<std::string> GetSpriteNameList() const override;
    List<std::string> GetAllAudioNameList() const override;
};

struct BareelData : CardGameEventData {
    HAS_FIELDS
    BareelData();
    List<std::string> GetSpriteNameList() const override;
};

}
