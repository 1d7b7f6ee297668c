#include "launch/AppParams.h"

namespace QuillbayTemplate {

FIELDS(AppParams, Record, appId, appVersion, studentUserId, serialNumber, lessonID, encodeParams, questionNum,
    questionNums, envType, courseType, IsPreView, BizId)
FIELDS(PlayInfo, Record, EncodeParams, QNum, QNums, AppId, DeviceInfo, Env, StudentId, LessonNum, LessonId, CourseType,
    BizLanguage, UseAssetBundle, appVersion, RedisKey, IsPreView)

}
