#include "questions/path/GameSearchLogics.h"

namespace QuillbayTemplate {

FIELDS(GameSearchUILogic, GamePlayLogic)
FIELDS(GameSearchContainerLogic, GameContainerLogic)

}
