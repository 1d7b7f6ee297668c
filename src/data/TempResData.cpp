/*
 * Names the fields by which a download's description is read.
 */
#include "data/TempResData.h"

namespace QuillbayTemplate {

using engine::Record;
FIELDS(TempResData, Record, url, sourceId, sourceVersion)

}
