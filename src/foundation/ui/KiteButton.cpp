/*
 * Registers grayHandler and oneClick as KiteButton's fields, with Button as base.
 */
#include "foundation/ui/KiteButton.h"

namespace QuillbayTemplate {

FIELDS(KiteButton, Button, grayHandler, oneClick)

}
