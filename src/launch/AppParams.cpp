#include "launch/AppParams.h"

namespace QuillbayTemplate {

FIELDS(AppParams, Record, appId, appVersion, studentUserId, serialNumber, lessonID, encodeParams, questionNum,
    questionNums, envType, courseType, IsPreView, BizId)

bool AppParams::NamesLessonOf(const AppParams& other) const
{
    const auto lesson = [](const AppParams& p) {
        return std::tuple(p.appId, p.studentUserId, p.serialNumber, p.lessonID, p.courseType, p.envType, p.IsPreView);
    };
    return lesson(*this) == lesson(other);
}

FIELDS(PlayInfo, Record, EncodeParams, QNum, QNums, AppId, DeviceInfo, Env, StudentId, LessonNum, LessonId, CourseType,
    BizLanguage, UseAssetBundle, appVersion, RedisKey, IsPreView)

}
