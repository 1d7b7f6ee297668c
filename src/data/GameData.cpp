/*
 * Reads the records of games, with their questions and settings, and gathers what they need to be
 * loaded. ReadEntry takes the settings from the lesson data and then puts the picture names in
 * order; SetGameEventData can later replace these settings with those from the files of a scene.
 * The resource lists join what the questions name with what the settings name, so they depend on
 * which settings are in place when they are asked for.
 */
#include "data/GameData.h"

#include "data/LessonConfig.h"
#include "data/RemoteLesson.h"
#include "data/ResourceNames.h"
#include "engine/core/Json.h"
#include "engine/storage/Files.h"
#include "launch/QuillDebug.h"
#include "server/WebGLBundleConstant.h"

namespace QuillbayTemplate {

FIELDS(GameEventData, Record, GameModeID, DataClassName, JsonData, BgName, GameOverUIName)
FIELDS(DataGameQuestion, DataSimple)
FIELDS(DataGameBase, DataBase, GameEventClassName, GameEventData, QuestionList)
FIELDS(GameDataCard, DataGameBase)
FIELDS(GameDataPlain, GameDataCard)
FIELDS(GameDataIllustrated, GameDataPlain)
FIELDS(GameRelationData, Record, ID, JsonFile, ConfigList, GameConfigses)
FIELDS(GameTemplareModeData, TemplateModeData, MountType)

void GameEventData::ReadJsonData(Described& settings) const
{
    // Without text the settings keep the values they have.
    if (!JsonData.empty())
        FromJson(settings, JsonData, "the settings of a game");
}

Shared<DataGameQuestion> DataGameBase::GetQuestion(int index) const
{
    // A negative index becomes a huge number in the cast and so fails the same test, which gives
    // null.
    return size_t(index) < QuestionList.size() ? QuestionList[index] : nullptr;
}

List<Shared<DataSimple>> DataGameBase::GetQuestionList() { return { QuestionList.begin(), QuestionList.end() }; }

void DataGameBase::ReadEntry(const Json& json, const Place& place)
{
    // The base goes first, because ReadGameEventData picks the class by GameEventClassName and
    // ArrangeQestionData works on the questions read.
    DataBase::ReadEntry(json, place);
    if (const Json* settings = FindMember(json, "GameEventData"))
        ReadGameEventData(*settings, { &place, "GameEventData" });
    ArrangeQestionData();
}

// Settings of an unknown kind tell at least what all games share.
void DataGameBase::ReadGameEventData(const Json& settings, const Place& place)
{
    // Other methods, such as GetBgName, use GameEventData without a test, so a null is replaced by
    // plain settings.
    if (!GameEventData) {
        place.Report("a game without settings");
        GameEventData = std::make_shared<QuillbayTemplate::GameEventData>();
    } else if (const auto made = CreateObject<QuillbayTemplate::GameEventData>(GameEventClassName, settings, place)) {
        GameEventData = made;
    }
}

// The pictures of the options lie in the folder of the course.
void DataGameBase::ArrangeQestionData()
{
    for (const Shared<DataGameQuestion>& question : QuestionList) {
        for (const Shared<OptionData>& option : question->OptionDataList) {
            // A field with a full address in it is left as it is, even if it holds several names.
            if (option->PicName.empty() || option->PicName.find("://") != std::string::npos)
                continue;
            std::vector<std::string> names = Split(option->PicName, "|");
            for (std::string& name : names) {
                const std::vector<std::string> parts = Split(name, "/");
                // The second part is taken if there is a slash, otherwise the only one:
                // "a/b.png|c.png" becomes "Course/b.png|Course/c.png". A name already under
                // "Course/" comes out the same, so a second pass does no harm.
                name = "Course/" + parts[parts.size() > 1];
            }
            option->PicName = Join(names, "|");
        }
    }
}

bool DataGameBase::SetGameEventData(const QuillAIBase& entry)
{
    // No slash is put after the first part, so the path has to bring its own. For scene 12 the
    // rest is "s-12/s-12-GameJsonData.txt".
    const std::string file
        = Format("{0}s-{1}/s-{1}-GameJsonData.txt", WebGLBundleConstant::UnZipSceneNameBundlePath(), entry.SceneId);
    const std::string text = Files::ReadText(file);
    const std::optional<Json> json = text.empty() ? std::nullopt : ParseJson(text, file);
    // Up to here, and if no object can be made below, the old settings stay untouched.
    if (!json || !json->is_object())
        return false;

    // The file may hold the settings of several games, by the names of their classes.
    const Json* own = FindMember(*json, Replace(GameEventClassName, "QuillbayTemplate.", ""));
    // With a GameEventClassName of "QuillbayTemplate.FlashCardPreData" the member
    // "FlashCardPreData" is used; if there is none, the whole file is taken as the settings.
    const Json& settings = own ? *own : *json;
    // The class comes from the settings' own DataClassName, not from GameEventClassName, which
    // only chose the section.
    const auto made
        = CreateObject<QuillbayTemplate::GameEventData>(TextOf(settings, "DataClassName"), settings, { nullptr, file });
    if (!made) {
        QuillDebug::LogError("解析失败");
        return false;
    }
    GameEventData = made;
    // Keeps the name in step with the object that was really made.
    GameEventClassName = made->GetClass().fullName;

    const auto scene = RemoteDataMgr::instance().GetSceneInfoDataById(entry.SceneId);
    // False does not mean unchanged here: the new settings are already in place, only without the
    // scene's background and music.
    if (!scene)
        return false;
    // The background of the scene replaces the one named in the file.
    made->BgName = scene->GetBgName();
    if (const auto config = scene->GetSceneConfig().As<GameSceneConfig>())
        made->SetBackgroundMusic(config->BGM);
    return true;
}

// ---- What it needs

List<std::string> DataGameBase::GetQuestionSpriteList() const
{
    List<std::string> pictures;
    for (const Shared<DataGameQuestion>& question : QuestionList) {
        for (const Shared<OptionData>& option : question->OptionDataList)
            ResourceNames::AddNew(pictures, ResourceNames::In(option->PicName));
    }
    return pictures;
}

List<std::string> DataGameBase::GetAllAudioNameList() const
{
    List<std::string> sounds;
    for (const Shared<DataGameQuestion>& question : QuestionList) {
        for (const Shared<OptionData>& option : question->OptionDataList)
            ResourceNames::AddNew(sounds, ResourceNames::In(option->AudioName));
    }
    // The sounds of the settings follow those of the options.
    ResourceNames::Add(sounds, GameEventData->GetAllAudioNameList());
    return sounds;
}

List<std::string> GameDataCard::GetAllAudioNameList() const
{
    List<std::string> sounds = DataGameBase::GetAllAudioNameList();
    for (const Shared<DataGameQuestion>& question : QuestionList)
        ResourceNames::Add(sounds, { question->IntroduceSound });
    return sounds;
}

List<std::string> GameDataIllustrated::GetQuestionSpriteList() const
{
    List<std::string> pictures = GameDataCard::GetQuestionSpriteList();
    for (const Shared<DataGameQuestion>& question : QuestionList)
        ResourceNames::AddNew(pictures, { question->QuestionImage });
    return pictures;
}

List<std::string> GameDataIllustrated::GetAllAudioNameList() const
{
    // Calls DataGameBase and not GameDataCard, which would add each IntroduceSound before the loop
    // below does.
    List<std::string> sounds = DataGameBase::GetAllAudioNameList();
    for (const Shared<DataGameQuestion>& question : QuestionList)
        ResourceNames::AddNew(sounds, { question->QuestionSound, question->IntroduceSound });
    return sounds;
}

}
