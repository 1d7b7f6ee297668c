#include "questions/games/GamePlayLogic.h"

namespace QuillbayTemplate {

FIELDS(GamePlayLogic, SimpleBaseLogic)

void GamePlayLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    Init();
    OpenUI(data);
}

}
