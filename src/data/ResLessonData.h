#pragma once
#include "data/RemoteLesson.h"

namespace QuillbayTemplate {

// A file of a packaged lesson, as the configuration server describes it.
struct SingleResBaseData : Record {
    HAS_FIELDS
    std::optional<int> dataType, configType, appId, platformType;
    std::string appVersion;
    std::optional<int> serialNumber; // of the lesson
    std::optional<int64_t> studentUserId;
    std::string sourceId, sourceVersion;
    std::string sourceName;
    std::string sourceUrl, sourceReserveUrl; // the latter: several, with commas
};
struct LessonSingleConfigData : SingleResBaseData {
    HAS_FIELDS
};
struct LessonSingleBundleSourceData : SingleResBaseData {
    HAS_FIELDS
};

// What the server answers when a packaged lesson is asked for.
struct ResLessonData : Record {
    HAS_FIELDS
    enum ConfigType { RESOURCE_CONFIG = 1, LESSON_CONFIG = 2 };

    int appId = 0, platformType = 0;
    std::string appVersion;
    int64_t studentUserId = 0;
    int langType = 0;
    List<Shared<LessonSingleConfigData>> configResources; // without one there is no lesson
    List<Shared<LessonSingleBundleSourceData>> contentResources;
    Shared<SdkGameRunConfig> resourcesFrontConfig = std::make_shared<SdkGameRunConfig>();
    Shared<QuillbayTemplate::CPatchData> CPatchData;
    Shared<QuillbayTemplate::SpeechRecData> SpeechRecData;

    std::string ToString() const;
};

}
