#include "screens/stack/ItemBase.h"

namespace QuillbayTemplate {

FIELDS(ItemBase, BaseUI, UId, Index)

}
