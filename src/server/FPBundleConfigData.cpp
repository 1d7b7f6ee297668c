#include "server/FPBundleConfigData.h"

namespace QuillbayTemplate {

FIELDS(FPBundleItemData, Record, fileName)
FIELDS(FPBundleConfigData, Record, bundleList)

}
