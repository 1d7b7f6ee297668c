/*
 * Builds playable games from the question rows of homework. Each path makes a game record, wraps
 * it in an entry, loads the settings by the entry's scene and then adds the questions. Flash cards
 * can give two entries, the preview and the strengthening game, which share scene, template and
 * background. The class name of the settings has to be set before loading, and the background
 * after it, because loading may replace the settings object.
 */
#include "data/GameQuestions.h"

#include "data/FlashCardData.h"
#include "data/QuestionTypes.h"
#include "data/RemoteLesson.h"

namespace QuillbayTemplate {

FIELDS(GameRemoteData, HomeWorkQuestionData)
FIELDS(GameBareelRemoteData, GameRemoteData)
FIELDS(GameRunRemoteData, GameRemoteData)
FIELDS(GameRacCarRemoteData, GameRemoteData)
FIELDS(GameBulletRemoteData, GameRemoteData)
FIELDS(GameSearchRemoteData, GameRemoteData)
FIELDS(FlashCardAddRemoteData, GameRemoteData)
ALSO_NAMED(FlashCardAddRemoteData, StrFlashCardRemoteData)
FIELDS(FlashCardRemoteData, FlashCardAddRemoteData)

void GameRemoteData::AddQuestions(
    DataGameBase& game, const TypeRow& type, const char* screen, const QuestionRows& rows, int index)
{
    for (const Shared<DataSimple>& record : GetDataSimpleByJson(rows)) {
        const auto question = std::make_shared<DataGameQuestion>();
        // Copies only the DataSimple part, since the game's list takes DataGameQuestion. The codes
        // and the screen are set afterwards, or the copy would overwrite them.
        static_cast<DataSimple&>(*question) = *record;
        SetCodes(*question, type, index);
        question->PrefabName = screen;
        game.QuestionList.push_back(question);
    }
}

WorkEntries GameRemoteData::GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index)
{
    // An unknown class gives no entries at all.
    const auto game = CreateObject<DataGameBase>(type.DataClassName);
    if (!game)
        return {};
    SetIds(*game, type);
    const auto scene = RemoteDataMgr::instance().GetSceneInfoDataById<GameSceneInfo>(sceneId);
    const Shared<QuillAIBase> entry = MakeEntry(game);
    game->GameEventClassName = EventClass();
    // On success the settings object is a new one with the scene's background, so picUrl is
    // written after the call. If loading fails, the questions are still added below.
    if (game->SetGameEventData(*entry) && scene->sceneConfig)
        game->GameEventData->BgName = scene->sceneConfig->picUrl;
    AddQuestions(*game, type, type.PrefabName, rows, index);
    return { entry };
}

Shared<QuillAIBase> FlashCardAddRemoteData::MakeStrengthen(const TypeRow& type, const QuestionRows& rows, int index)
{
    using QuillbayConstant::QuestionType;
    using QuillbayConstant::SubQuestionType;
    // The table has to hold this row. It supplies the ids and the screen of the second game, while
    // the codes of the questions still come from the row passed in.
    const TypeRow& second = *CreateBuildUIData::SearchQuestionTypeData(int(QuestionType::FlashCard),
        int(Template_Type::PreviewFlashCardAdd), int(SubQuestionType::StrengthenFlashCard));
    const auto game = std::make_shared<DataGameStrFlashCard>();
    SetIds(*game, second);
    game->GameEventClassName = "FlashCardStrengthenData";
    const auto entry = std::make_shared<QuillAIBase>();
    // SetGameEventData finds both the file and the scene by this id, so it is set before that
    // call.
    entry->SceneId = sceneId;
    entry->TemplateId = templateId;
    entry->Data = game;
    game->SetGameEventData(*entry);
    AddQuestions(*game, type, second.PrefabName, rows, index);
    return entry;
}

WorkEntries FlashCardAddRemoteData::GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index)
{
    // On its own this kind gives just the strengthening game, without a preview.
    return { MakeStrengthen(type, rows, index) };
}

WorkEntries FlashCardRemoteData::GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index)
{
    const auto game = std::make_shared<DataGamePreFlashCard>();
    SetIds(*game, type);
    const Shared<QuillAIBase> entry = MakeEntry(game);
    if (const Shared<ResSingleSceneData> scene = FindScene())
        game->BgName = scene->GetBgName();
    game->GameEventClassName = "FlashCardPreData";
    game->SetGameEventData(*entry);
    // Written again because loading may have put a new settings object in place. Without a scene
    // the name is empty, and so is the one in the settings.
    game->GameEventData->BgName = game->BgName;
    AddQuestions(*game, type, type.PrefabName, rows, index);
    // The first row decides for the whole game. With no rows the flags stay 0, so no second game
    // follows.
    if (!rows.empty()) {
        game->IsOpenVoiceTest = rows[0]->IsOpenVoiceTest;
        game->HasInteractive = rows[0]->HasInteractive;
        game->HasStrFlashCard = rows[0]->HasStrFlashCard;
    }
    if (!game->HasStrFlashCard)
        return { entry };

    const Shared<QuillAIBase> next = MakeStrengthen(type, rows, index);
    // The second entry takes the ids that MakeEntry gave the first, so both are played in the same
    // scene.
    next->SceneId = entry->SceneId;
    next->TemplateId = entry->TemplateId;
    // The cast holds because MakeStrengthen stores a DataGameStrFlashCard. The background is set
    // last, over the one its own loading chose.
    static_cast<DataGameBase&>(*next->Data).GameEventData->BgName = game->BgName;
    return { entry, next };
}

}
