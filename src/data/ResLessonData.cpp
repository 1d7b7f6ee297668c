#include "data/ResLessonData.h"

namespace QuillbayTemplate {

FIELDS(SingleResBaseData, Record, dataType, configType, appId, platformType, appVersion, serialNumber, studentUserId,
    sourceId, sourceVersion, sourceName, sourceUrl, sourceReserveUrl)
FIELDS(LessonSingleConfigData, SingleResBaseData)
FIELDS(LessonSingleBundleSourceData, SingleResBaseData)
FIELDS(ResLessonData, Record, appId, platformType, appVersion, studentUserId, langType, configResources,
    contentResources, resourcesFrontConfig, CPatchData, SpeechRecData)

}
