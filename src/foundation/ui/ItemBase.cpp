/*
 * Registers UId and Index as ItemBase's fields, with BaseUI as base.
 */
#include "foundation/ui/ItemBase.h"

namespace QuillbayTemplate {

FIELDS(ItemBase, BaseUI, UId, Index)

}
