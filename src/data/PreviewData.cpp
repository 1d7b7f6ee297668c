/*
 * Makes a playable lesson, or the list of files it needs, from the text of a preview. The mode in
 * the text decides which record class is created, and that record's virtual methods do the rest.
 * For flash cards, CreateAIBaseList builds one or two games from the same words, each described by
 * a Stage and given its settings from a file. The finished entries carry only names and data;
 * their logics are linked later by ParseAiContainer.
 */
#include "data/PreviewData.h"

#include "data/FlashCardData.h"
#include "engine/core/Json.h"
#include "engine/storage/Files.h"
#include "foundation/UIName.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(DataRemotePreview, Record, id, modeId, editionId, levelId, appId, courseType, unitNo, lessonNo, status)
FIELDS(DataRemoteOption, Record, id, contentText, pronunciation, picName, audioName, audioUrl, picUrl)
FIELDS(DataPreviewFlashCard, DataRemotePreview, options, isOpenVoiceTest, hasInteractive, preResNum, hasStrengthen,
    strengthenResNum)

Shared<DataRemotePreview> DataRemotePreview::GetDataRemotePreview(std::string_view text)
{
    const std::optional<Json> json = ParseJson(text, "preview");
    if (!json)
        return nullptr;
    const Place place { nullptr, "preview" };
    // Flash cards are the mode unless ParseEnum puts another one here.
    auto mode = QuillbayConstant::PreviewDataMode::DataPreviewFlashCard;
    ParseEnum(TextOf(*json, "modeId"), mode);
    // The name of the mode is also the name of the record's class, so a new mode needs a record
    // called the same.
    return CreateObject<DataRemotePreview>(ToText(mode), *json, place);
}

Shared<QuillAIContainer> DataRemotePreview::CreateLessonData(std::string_view json, const std::string& gameJsonPath)
{
    const Shared<DataRemotePreview> preview = GetDataRemotePreview(json);
    return preview ? preview->CreateLessonJson(gameJsonPath) : nullptr;
}

Map<std::string, std::string> DataRemotePreview::GetResourceFiles(std::string_view json)
{
    const Shared<DataRemotePreview> preview = GetDataRemotePreview(json);
    return preview ? preview->GetRemoteOptionResources() : Map<std::string, std::string>();
}

Shared<QuillAIContainer> DataRemotePreview::CreateLessonJson(const std::string& gameJsonPath)
{
    const auto container = std::make_shared<QuillAIContainer>();
    // Unit 3 and lesson 5 give "U3L5".
    container->CourseName = Format("U{0}L{1}", unitNo, lessonNo);
    container->WorkList = CreateAIBaseList(gameJsonPath);
    return container;
}

// What the two games differ in.
struct Stage {
    // Class names of the game's record and of its settings, then the screen and the panel type
    // that each question gets.
    const char *record, *settings, *screen, *panel;
    int longestKind; // words count by their characters up to here
};
static constexpr Stage preview { "QuillbayTemplate.DataGamePreFlashCard", "QuillbayTemplate.FlashCardPreData",
    UIName::PreviewFlashCard, "10008", 3 };
static constexpr Stage strengthen { "QuillbayTemplate.DataGameStrFlashCard", "QuillbayTemplate.FlashCardStrengthenData",
    UIName::StrengthenFlashCard, "10009", 2 };

static std::string GetGameJsonData(const std::string& folder, const std::string& name)
{
    // A given folder is the sole place looked in; the packaged configurations are not tried after
    // it.
    if (!folder.empty())
        return Files::ReadText(Files::Join(folder, name + ".json"));
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    return resources ? resources->LoadConfig("Configs/" + name) : "";
}

static Shared<QuillAIBase> MakeGame(
    const Stage& stage, const DataPreviewFlashCard& data, const std::string& settings, const std::string& file)
{
    const auto game = CreateObject<DataGameBase>(stage.record);
    game->DataClassName = stage.record;
    game->LogicClassName = "QuillbayTemplate.GameModeLogic";
    game->PrefabName = UIName::GameUIContainer;
    game->GameEventClassName = stage.settings;
    game->GameEventData = CreateObject<GameEventData>(stage.settings);
    // Without a text the settings keep the defaults of their class.
    if (!settings.empty())
        FromJson(*game->GameEventData, settings, file);
    for (const Shared<DataRemoteOption>& word : data.options) {
        // Each word becomes a question of its own with a single option, the word itself.
        const auto question = std::make_shared<DataGameQuestion>();
        question->PrefabName = stage.screen;
        question->QType = "10001";
        question->PanelType = stage.panel;
        // An empty text counts as 1. A word of five characters gives 3 in the first game and 2 in
        // the second.
        question->ContentType = std::clamp(int(Length(word->contentText)), 1, stage.longestKind);
        question->ConfigAnswer = word->contentText;
        // Picture and sound go by the stem of their addresses, so files fetched from
        // GetRemoteOptionResources must be findable under those names.
        question->OptionDataList.push_back(std::make_shared<OptionData>(word->contentText, Files::Stem(word->picUrl),
            Files::Stem(word->audioUrl), true, word->pronunciation, word->id));
        game->QuestionList.push_back(question);
    }
    const auto entry = std::make_shared<QuillAIBase>();
    entry->Data = game;
    return entry;
}

List<Shared<QuillAIBase>> DataPreviewFlashCard::CreateAIBaseList(const std::string& gameJsonPath)
{
    // The number is the file's name: 12 reads 12.json in the folder, or else Configs/12.
    const auto make = [&](const Stage& stage, int number) {
        const std::string name = ToText(number);
        return MakeGame(stage, *this, GetGameJsonData(gameJsonPath, name), name);
    };
    const Shared<QuillAIBase> first = make(preview, preResNum);
    // The cast is unchecked and holds only while the preview stage names DataGamePreFlashCard as
    // its record.
    auto& game = static_cast<DataGamePreFlashCard&>(*first->Data);
    game.BgName = "FlashCardSimpleBg";
    game.HasInteractive = hasInteractive;
    game.IsOpenVoiceTest = isOpenVoiceTest;
    if (hasStrengthen != 1)
        return { first };
    return { first, make(strengthen, strengthenResNum) };
}

Map<std::string, std::string> DataPreviewFlashCard::GetRemoteOptionResources()
{
    Map<std::string, std::string> files;
    for (const Shared<DataRemoteOption>& word : options) {
        for (const std::string& address : { word->picUrl, word->audioUrl }) {
            // Address to the same address; words that share a file yield it once.
            if (!address.empty())
                files[address] = address;
        }
    }
    return files;
}

}
