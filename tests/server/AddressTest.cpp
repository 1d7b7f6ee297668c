#include "Harness.h"
#include "launch/LessonData.h"
#include "launch/ReqLessonData.h"
#include "server/ServerUrlManager.h"

namespace QuillbayTemplate {
namespace {

using namespace ServerUrlManager;

struct ServerAddressTest : PlayerTest {
    ServerAddressTest()
    {
        FromJson(data.GameConfig, R"({
            "SdkServerConfig": {"down_develop_url": "http://d", "down_stage_url": "http://s", "down_release_url": "http://r",
                "down_Newdevelop_url": "http://n", "h5_develop_url": "http://h5d", "h5_stage_url": "http://h5s",
                "cdn_release_url": "http://cdn"},
            "SdkReportConfig": {"develop_url": "http://rd", "stage_url": "http://rs", "release_url": "http://rr",
                "newdevelop_url": "http://rn/orvixhomework"}})");
        data.AppParams.appId = 12;
    }
    LessonData& data = LessonData::instance();
};

TEST_F(ServerAddressTest, EachEnvironmentHasItsServers)
{
    struct Case {
        EnvType environment;
        const char *config, *log, *answer, *preview, *h5;
    };
    const Case cases[] = {
        { EnvType(), "http://d", "http://rd", "http://rd", "http://rd", "http://h5d" },
        { EnvType::Develop, "http://d", "http://rd", "http://rd", "http://rd", "http://h5d" },
        { EnvType::Stage, "http://s", "http://rs", "http://rs", "http://rs", "http://h5s" },
        { EnvType::Release, "http://r", "http://rr", "http://rr", "http://rr", "" },
        { EnvType::NewDevelop, "http://n", "http://rn", "http://rn/orvixhomework", "http://rn/orvixhomework",
            "http://h5d" },
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(ToText(c.environment));
        data.AppParams.envType = c.environment;
        EXPECT_EQ(ServerConfigUrl(), c.config + std::string("/contentManager/content/resource"));
        EXPECT_EQ(ServerUploadLogUrl(), c.log + std::string("/homeworkUserLog/log/upload"));
        EXPECT_EQ(EnvQuestionReportFullUrl(), c.answer + std::string("/report/question/answer/data"));
        EXPECT_EQ(EnvPreviewReportFullUrl(), c.preview + std::string("/report/preview/event/data"));
        EXPECT_EQ(EnvServerH5Url(), c.h5);
    }
    EXPECT_EQ(StreamServerH5Url(), ""); // no such server
    data.AppParams.envType = EnvType::Release;
    EXPECT_EQ(StreamServerH5Url(), "http://cdn/teach/pro/OrvixHomeWork/index.html");
}

TEST_F(ServerAddressTest, EachCourseTypeReportsToItsOwnPlace)
{
    const std::pair<CourseType, const char*> cases[] = {
        { CourseType::Preview, "http://rd/12/homeworkAdvanced/student/preview" },
        { CourseType::Homework, "http://rd/12/homeworkAdvanced/student/question" },
        { CourseType::Tutorship, "http://rd/12/homeworkAdvanced/student/question" },
        { CourseType::ClassIn, "http://rd/classIn/game/question/data" },
        { CourseType::Evaluation, "http://rd/report/question/metadata" },
    };
    for (const auto& [type, address] : cases) {
        data.AppParams.courseType = type;
        EXPECT_EQ(InitReportUrl().reportDataUrl, address);
        EXPECT_EQ(InitReportUrl().finishDataUrl, "http://rd/12/homeworkAdvanced/lesson/student/question/status/");
    }
}

TEST_F(ServerAddressTest, TheLessonRequestEscapesWhatTheDeviceSays)
{
    const ReqLessonData request { .appId = 1,
        .platformType = 2,
        .appVersion = "9",
        .studentUserId = 5'000'000'000,
        .serialNumber = 7,
        .sdkVersion = "1.2 b",
        .encodeParams = "a%2Fb",
        .courseType = 2,
        .model = "Tab&let #3 平" };
    EXPECT_EQ(ReqConAndRecUrl(request),
        "http://d/contentManager/content/resource?appId=1&platformType=2&appVersion=1.2%20b&studentUserId=5000000000"
        "&serialNumber=7&questionNum=0&sdkVersion=1.2%20b&encodeParams=a%2Fb&courseType=2"
        "&model=Tab%26let%20%233%20%E5%B9%B3&useSdkVersion=true&useNewConfig=true&speechRecOnOff=true");
}

}
}
