#pragma once
#include "engine/core/Fields.h"

namespace QuillbayTemplate {

using namespace engine;

// 0 in either: not set.
NAMED_ENUM(CourseType, Preview = 1, Homework, Tutorship, ClassIn, Evaluation)
NAMED_ENUM(EnvType, Develop = 1, Stage, Release, NewDevelop)

// What the host app or the browser page hands over when it starts the module.
struct AppParams : Record {
    HAS_FIELDS
    int appId = 0;
    std::string appVersion;
    int64_t studentUserId = 0;
    int serialNumber = 0; // of the lesson; names its local files
    int lessonID = 0;
    std::string encodeParams; // goes back unchanged with the reports
    int questionNum = 0; // the one to start with, from 0
    std::string questionNums;
    EnvType envType {};
    CourseType courseType {};
    bool IsPreView = false;
    int64_t BizId = 0;

    bool NamesLessonOf(const AppParams& other) const; // for the same pupil
};

// The launch record of a browser page.
struct PlayInfo : Record {
    HAS_FIELDS
    std::string EncodeParams;
    int QNum = 0;
    std::string QNums;
    int AppId = -1;
    std::string DeviceInfo;
    int Env = 1;
    std::string StudentId;
    int LessonNum = 0;
    int LessonId = 0;
    int CourseType = 0;
    int BizLanguage = 0;
    int UseAssetBundle = 0;
    std::string appVersion;
    std::string RedisKey;
    int IsPreView = 0;
};

}
