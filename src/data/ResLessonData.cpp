/*
 * Names the fields by which a packaged lesson's answer and its files are read, and sums the answer
 * up as text. The two kinds of file add no fields to their shared base.
 */
#include "data/ResLessonData.h"

namespace QuillbayTemplate {

FIELDS(SingleResBaseData, Record, dataType, configType, appId, platformType, appVersion, serialNumber, studentUserId,
    sourceId, sourceVersion, sourceName, sourceUrl, sourceReserveUrl)
FIELDS(LessonSingleConfigData, SingleResBaseData)
FIELDS(LessonSingleBundleSourceData, SingleResBaseData)
FIELDS(ResLessonData, Record, appId, platformType, appVersion, studentUserId, langType, configResources,
    contentResources, resourcesFrontConfig, CPatchData, SpeechRecData)

std::string ResLessonData::ToString() const
{
    // Both resource lists appear only as counts; the front config, patch and speech data are left
    // out.
    return Format("appId:{0},platformType:{1},appVersion:{2},studentUserId:{3},langType:{4},configResources:{5},"
                  "contentResources:{6}",
        appId, platformType, appVersion, studentUserId, langType, configResources.size(), contentResources.size());
}

}
