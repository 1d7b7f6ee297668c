/*
 * Names the fields of the race's settings and lists the backgrounds, figures, pictures and sounds
 * they mention. Figures gathers the figures of start, race and podium, and the lists of spine
 * names and sounds are built on it. The methods that read GameRunData don't check it, so AfterRead
 * has to put an object there first when it was read as null.
 */
#include "questions/race/RunData.h"

#include "data/ResourceNames.h"

namespace QuillbayTemplate {

FIELDS(LoadRunData, Record, BGName, LoadBgNameOne, LoadBgNameTwo, LoadIconName, ChartletName)
FIELDS(StartRunData, Record, BgName, LimitedTime, BgAudio, StartAudioName, ResourcesListData)
FIELDS(MainRunData, Record, StartAudioName, DownTimeAudio, CheersAudioName, ShowQuestionPanelAudio, ErrorAudio,
    OverAudioName, WinAudioName, ErroeAudioName, TerminusSpine, AudienceSpine, ResourcesListData, BgName, BgAudio,
    LimitedTime, MountType, qipaoxianName, arrowImgName, WoodlmgHeadName, optionsBG, optionsErrorBG, optionsRightBG,
    optionsRight, optionsError)
FIELDS(RunOverUI, Record, LeftUI, RightUI, BgUI)
FIELDS(OverRunData, Record, BgName, BgAudio, LimitedTime, PodiumImgName, OverAudioName, CaiDaiSpine, ResourcesListData,
    runOverUI)
FIELDS(GameRunData, Record, skyBG, paodaoBG, LoadRunData, StartRunData, MainRunData, OverRunData)
FIELDS(RunData, GameEventData, GameRunData)
ALSO_NAMED(GameDataIllustrated, DataGameRunBase)

RunOverUI::RunOverUI(std::string leftUIPath, std::string bgUIPath, std::string RightUIPath)
    : LeftUI(std::move(leftUIPath)), RightUI(std::move(RightUIPath)), BgUI(std::move(bgUIPath))
{
}

void RunData::AfterRead()
{
    // The full type name is needed here: inside RunData, GameRunData means the member, which hides
    // the type.
    if (!GameRunData) // it was null
        GameRunData = std::make_shared<QuillbayTemplate::GameRunData>();
}

// Puts the piece into all three parts, since GetAllAudioNameList collects BgAudio from each of
// them.
void RunData::SetBackgroundMusic(const std::string& music)
{
    GameRunData->StartRunData.BgAudio = GameRunData->MainRunData.BgAudio = GameRunData->OverRunData.BgAudio = music;
}

// ---- What the game needs

List<Shared<TemplateResourcesData>> RunData::Figures() const
{
    // A copy, so what is appended below doesn't get into the settings.
    List<Shared<TemplateResourcesData>> figures = GameRunData->StartRunData.ResourcesListData;
    const auto Add = [&figures](const auto& more) { figures.insert(figures.end(), more.begin(), more.end()); };
    Add(GameRunData->MainRunData.ResourcesListData);
    for (const auto& figure : { GameRunData->MainRunData.TerminusSpine, GameRunData->MainRunData.AudienceSpine })
        figures.push_back(figure);
    Add(GameRunData->OverRunData.ResourcesListData);
    figures.push_back(GameRunData->OverRunData.CaiDaiSpine);
    // Takes out empty entries and those of another source type, so callers can use a figure
    // without a check. TerminusSpine, for one, may be null.
    std::erase_if(figures,
        [](const auto& figure) { return !figure || figure->SourceType != QuillbayConstant::SourceType::Spine; });
    return figures;
}

List<std::string> RunData::GetBgList() const
{
    // BgName is the event's own, not one of those inside GameRunData.
    return { BgName, GameRunData->skyBG, GameRunData->paodaoBG, GameRunData->LoadRunData.BGName };
}

List<std::string> RunData::GetSpineNameList() const
{
    List<std::string> names;
    // A runner may stand in the start, race and podium lists alike, so the same path can come up
    // several times here.
    for (const Shared<TemplateResourcesData>& figure : Figures())
        ResourceNames::AddNew(names, { figure->ResourcePath });
    return names;
}

List<std::string> RunData::GetSpriteNameList() const
{
    const QuillbayTemplate::LoadRunData& load = GameRunData->LoadRunData;
    const QuillbayTemplate::MainRunData& race = GameRunData->MainRunData;
    const QuillbayTemplate::OverRunData& over = GameRunData->OverRunData;
    // Fields are passed on as they are: one that the settings leave empty comes as an empty name.
    // LoadRunData's BGName is left to GetBgList.
    return { load.LoadIconName, load.LoadBgNameOne, load.LoadBgNameTwo, load.ChartletName, race.BgName,
        race.arrowImgName, race.WoodlmgHeadName, race.optionsBG, race.qipaoxianName, race.optionsRightBG,
        race.optionsErrorBG, race.optionsRight, race.optionsError, over.BgName, over.PodiumImgName };
}

List<std::string> RunData::GetAllAudioNameList() const
{
    const QuillbayTemplate::MainRunData& race = GameRunData->MainRunData;
    List<std::string> sounds { GameRunData->StartRunData.BgAudio, GameRunData->StartRunData.StartAudioName,
        race.BgAudio, race.StartAudioName };
    for (const List<std::string>& more : { race.OverAudioName, race.WinAudioName, race.ErroeAudioName })
        sounds.insert(sounds.end(), more.begin(), more.end());
    for (const std::string& sound : { race.DownTimeAudio, race.CheersAudioName, race.ErrorAudio,
             GameRunData->OverRunData.BgAudio, GameRunData->OverRunData.OverAudioName })
        sounds.push_back(sound);
    // Comes last, so that AddNew gets the list with the names from the settings already in it.
    for (const Shared<TemplateResourcesData>& figure : Figures())
        ResourceNames::AddNew(sounds, ResourceNames::SoundsOf(figure));
    return sounds;
}

}
