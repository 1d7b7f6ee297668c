/*
 * Gives the reporting tests a question already answered and a server of their own, so that they
 * can compare whole requests as text. The fixture fills the shared LessonData, points the
 * addresses of the config at its TestServer and binds ReportedLesson::Now to its AnsweredQuestion.
 * What the reporters then send is read back through Sent, which replaces the values that differ
 * from run to run.
 */
#pragma once
#include "Harness.h"
#include "TestServer.h"
#include "data/LessonConfig.h"
#include "engine/core/Pattern.h"
#include "launch/LessonData.h"
#include "reporting/DataReportBase.h"
#include "reporting/QuillbayNetwork.h"
#include "reporting/ReportedLesson.h"

namespace QuillbayTemplate {

// Plays no question, but knows how it went.
struct AnsweredQuestion : ReportedLogic {
    bool isReported = true;
    ReportedLesson lesson {
        .NowIndex = 4, .QuestionNum = 5, .CourseNum = 6, .Current = std::make_shared<QuillAIBase>()
    };
    ReportedLesson Lesson() { return lesson; }

    bool IsNeedReportData() override { return isReported; }
    int GetClickNum() override { return 2; }
    int GetStarNum() override { return 3; }
    std::string GetReportCommitContent() override { return "狗,猫"; }
    // In base64 these three bytes are AQID, the mp3Bytes of the expected records.
    std::optional<Bytes> GetVoiceBytes(int) override { return Bytes { 1, 2, 3 }; }
    std::string GetCurrentSid() override { return "sid"; }
    Map<std::string, std::string> GetSimpleExtra() override { return { { "errCnt", "1" } }; }
    // Copies one field only; a test that wants the full remarks must name
    // ReportedLogic::GetRemarks.
    void GetRemarks(DataSimple& data, ReportRemarks& remarks) override { remarks.Remarks = data.Remarks; }
};

// A launch whose servers are all one of the test's.
struct ReportingTest : PlayerTest {
    ReportingTest()
    {
        data.AppParams = *ReadRecord<AppParams>(R"({"appId":12,"appVersion":"9.1","studentUserId":77,"serialNumber":3,
            "encodeParams":"pupil-4711","courseType":2,"BizId":55})");
        data.GameConfig.Version = "1.2";
        UseServer(server);
        ReportedLesson::Now = Bind(logic.Get(), &AnsweredQuestion::Lesson);
        logic->lesson.Current->Data = question;
        Scenes::Create("Network")->Add<QuillbayNetwork>();
        server.Answer([](const TestServer::Request&) { return TestServer::Reply { .body = R"({"code":200})" }; });
    }

    void UseServer(const TestServer& used)
    {
        SDKReportConfig config;
        config.develop_url = config.kidlive_url = data.GameConfig.SdkServerConfig.down_develop_url = used.Url("");
        config.AfterRead();
        data.GameConfig.SdkReportConfig = config;
    }

    // Method, path and body of what has come, with "now" for the times and "new" for the random numbers.
    std::vector<std::string> Sent() const
    {
        // \K drops the key from the match, so only the value is replaced: "ts":1700000000000
        // becomes "ts":now, while a short value such as "startTs":0 stays.
        static const Pattern times(R"((?:"reportTime":|"ts":)\K\d{10,13}\b)"), ids(R"("mid":\K"?\d{10,}"?)");
        std::vector<std::string> sent;
        for (const TestServer::Request& request : server.Requests())
            sent.push_back(Format(
                "{0} {1} {2}", request.method, request.target, ids.Replace(times.Replace(request.body, "now"), "new")));
        return sent;
    }

    LessonData& data = LessonData::instance();
    TestServer server;
    Own<AnsweredQuestion> logic = Make<AnsweredQuestion>();
    // The two pairs of template and scene differ on purpose of the checks: 8 and 9 appear in the
    // tracking record, 10 and 11 in the answer record.
    Shared<DataSimple> question = ReadRecord<DataSimple>(R"({"templateId":8,"sceneId":9,"questionVersion":3,
        "questionTags":[{"tName":"动物","tType":1}],"QType":"1","PanelType":"4","TemplateType":"A1","ContentType":2,
        "Remarks":"r","AnswerExplanation":"喵","Question":"哪只是猫？","Difficulty":2,"LessonId":31,"QId":42,
        "GameTemplateId":10,"SceneId":11,"OptionDataList":[{"Option":"猫","PicName":"cat","AudioName":"mao","IsAnswer":true},
        {"Option":"狗","PicName":"dog"}]})");
};

}
