/*
 * Adds GameData to the fields of a question series.
 */
#include "data/GameDataContainer.h"

namespace QuillbayTemplate {

FIELDS(GameDataContainer, QuestionSeries, GameData)

}
