#pragma once
#include "foundation/Constants.h"
#include "foundation/gearlib/Singleton.h"
#include "launch/AppParams.h"
#include "launch/ClassLiveMessage.h"
#include "launch/GameConfig.h"

namespace QuillbayTemplate {

struct ResLessonData;
struct HomeRemoteData;
struct FPBundleConfigData;

// Where the lesson comes from: fetched question by question, or as packages.
NAMED_ENUM(ClassType, Stream, PresetBundle)
NAMED_ENUM(ClassErrorStatus, NONE, SUCCESS, ERR_TIP_LESSON_DATA_FAIL, ERR_TIP_NET_RESCONFIG, ERR_TIP_NETERROR,
    ERR_TIP_DOWNLOAD_ASSET_FAIL, ERR_TIP_SPACE_NOTENOUGH)

namespace LessonConst {
inline constexpr const char* MainFestName = "Manifest";
inline constexpr const char* GameconfigName = "gameconfig";
inline constexpr const char* FPBundleConfig = "fpbundleconfig.json";
inline constexpr const char* Temp_Name = "Temp";
}

// What everybody knows about the lesson that is played and about who started it. The next launch finds nothing of it.
class LessonData : public GearLib::Singleton<LessonData> {
public:
    using Language = QuillbayConstant::BusinessLanguage;

    Language BusinessLanguage = Language::Chinese;
    int PlatformType = 0; // 1 a browser page, 2 a host app
    Shared<QuillbayTemplate::ResLessonData> ResLessonData; // of a packaged lesson
    Shared<HomeRemoteData> RemoteLessonData; // of a streamed one
    bool ReceiveAppDataOver = false;
    QuillbayTemplate::AppParams AppParams;
    PlayInfo PlayerInfo; // of a launch by a page: what is not in the launch parameters as well
    QuillbayTemplate::ClassLiveMessage ClassLiveMessage;
    QuillbayTemplate::GameConfig GameConfig;
    std::optional<QuillbayTemplate::GameConfig> GameConfigData; // the same, once the classroom's loader has read it
    Shared<FPBundleConfigData> FpBundleConfigData;
    ClassErrorStatus CurrentStatus = ClassErrorStatus::NONE;
    ClassType CurrentClassType = ClassType::Stream;
    JsonText DownloadParams; // posted when files are asked for
    bool HasSkippedQuestions = false; // the homework is not finished, however far the pupil comes
    bool MaskWaitIsOver = true; // nothing covers the screens, so the next one may come in
    List<Colour> RandomColorList; // writing colours that nobody has been given yet

    std::string CourseName() const { return "Lesson" + ToText(AppParams.serialNumber); }
    std::string ResourceConfigName() const { return CourseName() + "ResourceConfig.json"; }
    std::string LessonConfigName() const { return CourseName() + "Config.txt"; }
    bool IsTopic() const { return AppParams.courseType == CourseType::ClassIn; }

    void Dispose() override;
};

// Who started us, and for which lesson.
inline const AppParams& Launch() { return LessonData::instance().AppParams; }

namespace QuillTool {
QuillbayConstant::BusinessLanguage GetLanguageType(int appid);
}

}
