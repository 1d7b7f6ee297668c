#include "data/GameDataContainer.h"

namespace QuillbayTemplate {

FIELDS(GameDataContainer, DataBase, GameData, NowIndex)

}
