/*
 * Registers the abstract stage class with BaseUI as its base.
 */
#include "screens/stack/QuestionStage.h"

namespace QuillbayTemplate {

FIELDS(QuestionStage, BaseUI)

}
