#include "questions/games/GameLogicBase.h"

#include "data/GameDataContainer.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"

namespace QuillbayTemplate {

FIELDS(GameLogicBase, SeriesLogic)
FIELDS(GameModeLogic, GameLogicBase)
ALSO_NAMED(GameLogicBase, GameLogBase)

Shared<QuestionSeries> GameLogicBase::Begin(Shared<DataBase> entry)
{
    CurrentData = entry.As<DataGameBase>();
    if (!CurrentData)
        return nullptr;
    GameDataContainer = std::make_shared<QuillbayTemplate::GameDataContainer>();
    GameDataContainer->GameData = CurrentData;
    GameDataContainer->PrefabName = CurrentData->PrefabName;
    ResetGame();
    return GameDataContainer;
}

void GameLogicBase::ResetGame() { GameDataContainer->NowIndex = StartIndex = Score = RightNum = ErrorNum = 0; }

void GameLogicBase::QuestionOverOne(bool isRight)
{
    ++(isRight ? RightNum : ErrorNum);
    ++GameDataContainer->NowIndex;
}

Shared<DataGameQuestion> GameLogicBase::FindQuestion()
{
    int& index = GameDataContainer->NowIndex;
    for (; const Shared<DataGameQuestion> question = CurrentData->GetQuestion(index); ++index) {
        if (question->GetAnswer())
            return question;
        Log::Error(Format("a question is left out: none of its options is right, in \"{0}\"", question->Question));
    }
    return nullptr;
}

void GameLogicBase::AddScore(int score)
{
    Score = int(std::clamp<int64_t>(int64_t(Score) + score, 0, std::numeric_limits<int>::max()));
}

Shared<GameEventData> GameLogicBase::GetNewGameData() const { return GameDataContainer->GameData->GameEventData; }

Shared<Record> GameLogicBase::GetGameData() const
{
    const GameEventData& settings = *GetNewGameData();
    const Place place { nullptr, "the settings of a game" };
    const std::optional<Json> read = ParseJson(settings.JsonData, place.name);
    return read ? CreateObject<Record>(settings.DataClassName, *read, place) : nullptr;
}

void GameModeLogic::StartNextQuestion() { OpenUI(GameDataContainer); }

}
