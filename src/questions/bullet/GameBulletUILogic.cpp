#include "questions/bullet/GameBulletUILogic.h"

namespace QuillbayTemplate {

FIELDS(GameBulletUILogic, GamePlayLogic)
FIELDS(GameBulletContainerLogic, GameContainerLogic)

std::string GameBulletUILogic::GetOptions(DataSimple& data)
{
    return data.GetOptions() + "," + Replace(data.Remarks, "|", ",");
}

}
