#include "questions/fun/aloud/MovingItem.h"

namespace QuillbayTemplate {

FIELDS(MovingItem, QwItemBase)

}
