#include "questions/games/GameContainerLogic.h"

#include "data/GameDataContainer.h"
#include "engine/core/Log.h"
#include "lesson/LogicMng.h"

namespace QuillbayTemplate {

FIELDS(GameContainerLogic, GameLogicBase)

void GameContainerLogic::StartNextQuestion()
{
    if (const Ptr<QuestionLogicBase> player = LogicMng::Instance()->FindLogic(PlayedBy()))
        return player->StartLogic(GameDataContainer);
    Log::Error(Format("nothing plays games for \"{0}\"", PlayedBy()));
    LogicMng::Instance()->SkipQuestion(CurrentData);
}

}
