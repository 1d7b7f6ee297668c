#pragma once
#include <cstdint>
#include <string>

namespace QuillbayTemplate {

// What the configuration server has to know to choose the packages of a lesson.
struct ReqLessonData {
    int appId = 0;
    int platformType = 0;
    std::string appVersion; // of the host app: not sent
    int64_t studentUserId = 0;
    int serialNumber = 0;
    int lessonId = 0; // not sent
    int questionNum = 0;
    std::string sdkVersion;
    std::string encodeParams;
    int courseType = 0;
    std::string model; // of the device
};

}
