#pragma once
#include "engine/core/Text.h"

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

    std::string ToString() const
    {
        return engine::Format("拉取配置传递给服务器的参数: appId:{0},platformType:{1},appVersion:{2},studentUserId:{3},"
                              "serialNumber:{4},lessonId:{5},questionNum:{6},sdkVersion:{7},courseType:{8}",
            appId, platformType, appVersion, studentUserId, serialNumber, lessonId, questionNum, sdkVersion,
            courseType);
    }
};

}
