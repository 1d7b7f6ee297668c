#include "questions/games/GamePlayLogic.h"

namespace QuillbayTemplate {

FIELDS(GamePlayLogic, SimpleBaseLogic)

void GamePlayLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    OpenUI(data);
}

void GamePlayLogic::Begin(Shared<DataSimple> question)
{
    CurrentData = std::move(question);
    SetStartTime();
    Init();
}

}
