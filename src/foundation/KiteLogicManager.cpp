/*
 * Completes what HAS_FIELDS declares in BaseKiteLogic, with Object as its base.
 */
#include "foundation/KiteLogicManager.h"

namespace QuillbayTemplate {

FIELDS(BaseKiteLogic, Object)

}
