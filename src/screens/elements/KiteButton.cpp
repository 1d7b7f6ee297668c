#include "screens/elements/KiteButton.h"

namespace QuillbayTemplate {

FIELDS(KiteButton, Button, grayHandler, oneClick, buttonTxt)

}
