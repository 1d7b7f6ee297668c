/*
 * Pins down, character by character, what the reporters send: method, path, and the order and form
 * of every field in the expected text. Each test puts the shared lesson data into some state,
 * calls a reporter, lets a little time pass and compares the newest request with ExpectLast. Where
 * a call must send nothing, the number of requests is checked instead. The managers and LessonData
 * are shared by the whole program, so several tests set back what they changed there.
 */
#include "ReportingTest.h"
#include "app/AppResponse.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"
#include "launch/SDKReportData.h"
#include "reporting/ClassInDataReport.h"
#include "reporting/DataReport.h"
#include "reporting/DataReportManager.h"
#include "reporting/DataTrackingReport.h"
#include "reporting/PreviewReport.h"
#include "reporting/QuestionReport.h"
#include "reporting/Reporters.h"

#include <algorithm>

namespace QuillbayTemplate {
namespace {

// JSON inside a text of JSON.
#define REMARKS                                                                                                        \
    R"({\"Remarks\":\"r\",\"ReadFollowCode\":\"\",\"ReadFollowMsg\":\"\",\"FirstXfResult\":\"\",\"FirstSid\":\"\",)"   \
    R"(\"SecondSid\":\"\",\"FirstXsResult\":\"\",\"QuesionAudio\":null,\"EndAudioName\":null,\"QuesionImage\":null,)"  \
    R"(\"SdkInfo\":\"\",\"H5Info\":\"\",\"OffLineReadFollowCode\":\"-1\",\"OffLineReadFollowMsg\":\"\",)"              \
    R"(\"JsMp3Info\":\"\"})"

struct WireTest : ReportingTest {
    DataReportManager& manager = DataReportManager::Instance();

    // Plays one question from start to end. The 2.6 seconds become "useSecond":3 in the homework
    // record, so another time here changes the expected text. The last 0.1 seconds give the
    // request time to arrive.
    void Report()
    {
        manager.Start();
        Play(2.6s);
        manager.End(question, logic);
        manager.Over();
        Play(0.1s);
    }
    // Looks at the newest request alone; earlier ones pass unseen, so a test that cares about them
    // must count. With nothing sent the comparison is with an empty text, because back() of an
    // empty vector is undefined.
    void ExpectLast(const std::string& expected)
    {
        Play(0.1s);
        const std::vector<std::string> sent = Sent();
        EXPECT_EQ(sent.empty() ? "" : sent.back(), expected);
    }
};

TEST_F(WireTest, RecordsOfTheCourseType)
{
    // The fixture's courseType is 2, for which Init leads to the homework record. Its
    // commitContent shows the comma of "狗,猫" in full width, unlike the live record further down,
    // which keeps the plain one.
    manager.Init();
    Report();
    ExpectLast(
        R"(POST /12/homeworkAdvanced/student/question {"encodeParams":"pupil-4711","platform":2,"questionNum":5,)"
        R"("questionId":42,"questionType":1,"templateType":0,"panelType":4,"difficultyVal":2,"title":"哪只是猫？",)"
        R"("rightContent":"猫","clickNum":2,"starNum":3,"commitContent":"狗，猫","useSecond":3,"voiceBytes":null,)"
        R"("mp3Bytes":"AQID","questionImageUrl":"","xfResult":"","xfScore":0.0,"xsScore":0.0,"score":0.0,)"
        R"("xsResult":"","useLineType":-1,"remark":")" REMARKS R"(","contentType":2,"charNum":1,"readNum":0,)"
        R"("reportTime":now,"subQuestionType":4,"optionDesc":"猫,狗","optionSoundDesc":"mao",)"
        R"("optionImageDesc":"cat,dog","solutionDesc":"喵","questionGeneralType":1,"isRight":"1","extPhrase":"",)"
        R"("sdkVersion":"1.2","templateId":8,"sceneId":9,"questionVersion":3,)"
        R"("questionTags":[{"tName":"动物","tType":1}],"dimensionVal":1.0,"subQIndex":0,"subQFinish":1,)"
        R"("isAllFinished":0})");

    data.AppParams.courseType = CourseType::Preview;
    // Init runs again after the course type has changed, and the same play now ends in a preview
    // record.
    manager.Init();
    Report();
    ExpectLast(R"(POST /12/homeworkAdvanced/student/preview {"encodeParams":"pupil-4711","platform":2,"questionNum":5,)"
               R"("remark":")" REMARKS R"(","reportTime":now,"previewData":null,"extPhrase":""})");

    data.AppParams.courseType = CourseType::ClassIn;
    LessonData::instance().ClassLiveMessage.CurClassInfo.classId = "900";
    // A text that is no number is sent as 0, see "studentUserId":0, while "900" above arrives as
    // the number 900.
    LessonData::instance().ClassLiveMessage.CurClassInfo.user.userId = "no number";
    manager.Install(Make<ClassInDataReport>(), Make<ReportClassInDataQueue>());
    Report();
    // The record was built during Report, so it still says 900 although the class is reset before
    // the comparison. The reset keeps the class out of later tests.
    LessonData::instance().ClassLiveMessage.CurClassInfo = {};
    ExpectLast(
        R"(POST /classIn/game/question/data {"encodeParams":"pupil-4711","gameTemplateId":0,"sceneId":0,)"
        R"("studentUserId":0,"questionId":0,"roomType":0,"gameNum":0,"questionStatus":0,"gameDuration":0,)"
        R"("rightRate":0.0,"topicData":null,"classId":900,"platform":2,"remark":")" REMARKS R"(","reportTime":now})");

    // Report and queue are put in by hand here, without Init. The live queue goes with a network
    // component of its own, which the fixture does not create.
    manager.Install(Make<DataReport>(), Make<ReportDataLiveQueue>());
    Scenes::Create("Live")->Add<QuillbayLiveNetwork>();
    Report();
    // The parts of this record are JSON texts inside JSON, and the remark lies one level deeper
    // still. So each \" of REMARKS has to be escaped once more and becomes \\\" before it is
    // compared.
    ExpectLast(
        R"(POST /kidlive/student/data {"roomId":0,"classTypeId":1,"studentUserId":null,"teacherId":null,"lessonId":31,)"
        R"("lessonNo":6,"platform":2,"instanceID":40001,"teachTarget":null,"questionGeneralType":2,"questionType":1,)"
        R"("subQuestionType":4,"stage":null,"questionNum":5,"baseParseClassName":"DataBasisReport",)"
        R"("baseJsonData":"{\"BusinessNo\":0,\"Difficulty\":2,\"QuestionId\":0}",)"
        R"("bussinessParseClassName":"DataBusinessReport","bussinessJsonData":"{\"contentType\":2,)"
        R"(\"title\":\"哪只是猫？\",\"titlePicture\":null,\"titleSound\":null,\"rightContent\":\"猫\",)"
        R"(\"optionDesc\":\"猫,狗\",\"optionSoundDesc\":\"mao\",\"optionImageDesc\":\"cat,dog\",)"
        R"(\"answerAnnotation\":\"喵\",\"answerAnnotationSound\":null,\"IntroductionSound\":null,\"charNum\":1,)"
        R"(\"questionImageUrl\":\"\",\"remark\":\")"
        + Replace(REMARKS, R"(\")", R"(\\\")")
        + R"(\"}","userOperatorParseClassName":"DataOperationReport",)"
          R"("userOperatorJsonData":"{\"clickNum\":2,\"starNum\":3,\"commitContent\":\"狗,猫\",\"isRight\":1}",)"
          R"("voiceParseClassName":"DataDevelopReport","voiceJsonData":"{\"RecordAuthority\":0,\"xfResult\":null}",)"
          R"("studentSendOrders":"","studentReceiveOrders":"","remark":"r"})");
}

TEST_F(WireTest, WhatEveryLessonTells)
{
    // The start both tracking records have in common; they differ from templateId on.
    const std::string tracked = R"(POST /report/question/metadata {"encodeParams":"pupil-4711","mid":new,"lessonId":0,)"
                                R"("bizId":55,"bizPid":0,"bizType":4,"bizTitle":null,"stage":3,)";
    LessonData::instance().PlayerInfo.DeviceInfo = "tablet";
    manager.BeginQuestion();
    manager.BeginQuestion(); // told once
    ExpectLast(tracked
        + R"("templateId":0,"sceneId":0,"questionId":0,"questionVersion":0,"questionType":0,"questionTags":[],)"
          R"("finish":true,"dimensionVal":0.0,"submitVal":"","duration":0,"durationMs":0,"ts":now,"traceId":null,)"
          R"("extra":null,"ua":"tablet","seq":0,"eventName":"START_QUESTION","questionScore":0,"studentScore":0,)"
          R"("subQuestionIndex":0})");
    // Two equal records would look the same to ExpectLast, so only the count shows that the second
    // call sent nothing.
    EXPECT_EQ(server.Requests().size(), 1u);

    DataTrackingReport& tracker = DataTrackingReport::TrackInstance();
    // The time runs from here: 2.6 seconds give "durationMs":2600 and, cut to whole seconds,
    // "duration":2. The homework record rounds the same time to 3.
    tracker.StartGame();
    Play(2.6s);
    // The extra of the record joins errCnt from the logic with the right answer and the two types
    // taken from the question.
    tracker.SetData(question, logic);
    tracker.AddSendData();
    ExpectLast(tracked
        + R"("templateId":8,"sceneId":9,"questionId":42,"questionVersion":3,"questionType":1,)"
          R"("questionTags":[{"tName":"动物","tType":1}],"finish":true,"dimensionVal":1.0,"submitVal":"狗，猫",)"
          R"("duration":2,"durationMs":2600,"ts":now,"traceId":null,"extra":{"errCnt":"1","correctAnswer":"猫",)"
          R"("templateType":"A1","panelType":"4"},"ua":"tablet","seq":5,"eventName":null,"questionScore":0,)"
          R"("studentScore":0,"subQuestionIndex":0})");
    LessonData::instance().PlayerInfo = {};

    // One entity with three answers is split into a record for each answer that is not empty. The
    // time is shared among all three: 1000 / 3 gives 333 ms, which is 0 whole seconds. The empty
    // second answer sends nothing but keeps its place, so "c" has the subQuestionIndex 3.
    DataTrackingReportEntity several;
    several.submitVal = "a,,c";
    several.dimensionVals = { false, true, true };
    several.durationMs = 1000;
    TrackingReportDataQueue::AddSendData(several);
    Play(0.1s);
    // One record from BeginQuestion, one from the tracker and two from the split.
    EXPECT_EQ(server.Requests().size(), 4u);
    // Searches all requests joined together, so the order in which the two records arrive does not
    // matter.
    for (const char* part : { R"("dimensionVal":0.0,"submitVal":"a","duration":0,"durationMs":333,)",
             R"("dimensionVal":1.0,"submitVal":"c","duration":0,"durationMs":333,)", R"("subQuestionIndex":3})" })
        EXPECT_NE(Join(Sent(), "").find(part), std::string::npos) << part;

    // The start that the answer record and the voice record share.
    const std::string answered = R"({"encodeParams":"pupil-4711","userId":77,"platform":2,"questionId":42,)"
                                 R"("reportTime":now,"roomId":0,)";
    QuestionReport::ReportData(QuestionCommonEntity(*question, *logic));
    ExpectLast("POST /report/question/answer/data " + answered
        + R"("stage":3,"finish":true,"dimensionVal":1.0,"duration":0,"extra":{"errCnt":"1"},"gameTemplateId":10,)"
          R"("sceneId":11,"gameNum":1,"rightRate":1.0})");
    QuestionReport::ReportData(QuestionReadEntity(*question, *logic, 0));
    ExpectLast("POST /report/voice/test/connection/data " + answered
        + R"("traceId":null,"mid":new,"connNum":0,"connIsSuc":1,"score":-1.0,"testType":0,"appId":12,"bizId":4,)"
          R"("bizPid":0,"bizType":4,"lessonId":31,"questionVersion":3,"stage":3,"sdkVersion":"9.1","voiceText":"猫",)"
          R"("mp3Bytes":"AQID","sid":"sid","startTs":0,"endTs":0})");
    QuestionReport::ReportData(JumpQuestionEntity({ 5, 6 }));
    ExpectLast(
        R"(POST /homeworkUserLog/buried/point/add {"encodeParams":"pupil-4711","buriedPointType":2,"data":[5,6]})");
}

TEST_F(WireTest, EvaluationsAndPreviews)
{
    EvaReport::ReportData({});
    ExpectLast("POST /evaluation/finish {}");
    // This report goes out only while the lesson's EvaluationType is EvaluationUnit. The same
    // entity is therefore handed over twice, before and after the type is set.
    EvaUnitOverReportDataEntity unit;
    unit.traceId = "t";
    unit.paperId = unit.lessonid = unit.studentId = 1;
    EvaUnitReport::ReportData(unit); // in no such evaluation
    logic->lesson.EvaluationType = QuillbayConstant::EvaluationType::EvaluationUnit;
    EvaUnitReport::ReportData(unit);
    ExpectLast(R"(POST /evaluation/report/test {"traceId":"t","paperId":1,"lessonid":1,"studentId":1})");

    using QuillbayConstant::PreviewEventName;
    PreviewReport::ReportData(PreviewEventName::AudioPlay, AudioPlay()); // in no preview lesson
    data.AppParams.courseType = CourseType::Preview;
    // The score 87 becomes the dimensionVal, and the 2 stars travel in extra as a text.
    PreviewReport::ReportData(PreviewEventName::VoiceScore, VoiceScore(87, 2));
    ExpectLast(
        R"(POST /report/preview/event/data {"encodeParams":"pupil-4711","templateId":0,"sceneId":0,"questionId":42,)"
        R"("questionType":1,"finish":0,"dimensionVal":87.0,"duration":0,"eventName":"VoiceScore","ts":now,)"
        R"("extra":{"star":"2"}})");
    // Five calls, three requests: the unit report outside its evaluation and the audio event
    // outside a preview lesson were dropped. ExpectLast alone could not show that.
    EXPECT_EQ(server.Requests().size(), 3u);
}

TEST_F(WireTest, SingleRecords)
{
    // Only the message is set here. The reporter adds who and which version from the launch data,
    // the serialNumber 3 as lessonNo, and the untouched fields go out as null.
    auto error = std::make_shared<ErrorAssetUpData>();
    error->errMessage = "解析课程配置失败！";
    ReportManager::instance().Report<ErrorReporter>(error);
    ExpectLast(
        R"(POST /contentManager/error/add {"studentUserId":77,"appVersion":"9.1","sdkVersion":"1.2",)"
        R"("errMessage":"解析课程配置失败！","serverUrl":null,"errCode":null,"lessonNo":3,"encodeParams":"pupil-4711"})");
    ReportManager::instance().Report<XfReporter>();
    ExpectLast(R"(POST /homeworkUserLog/xf/log/record {"appId":12,"encodeParams":"pupil-4711"})");
    // The two checks before have played 0.1 seconds each, so with this about half a second has
    // passed, in line with the 516 expected below. Any further waiting put in before this point
    // would move that number.
    Play(0.31s);
    ReportManager::instance().Report<EnterClassInfoReport>();
    ExpectLast(
        R"(POST /homeworkUserLog/buried/point/add {"encodeParams":"pupil-4711","data":{"appId":12,"lessonNum":3,)"
        R"("platformType":0,"sdkVersion":"1.2","appVersion":"9.1","studentUserId":77,"serialNumber":0,)"
        R"("encodeParams":null,"enterClassUseTime":516.0,"courseType":2},"bizName":"enterClassUseTime"})");

    // Stops right before the value of serialNumber, since each expectation below adds its own.
    const std::string line = R"(POST /homeworkUserLog/log/upload {"appId":12,"lessonNum":3,"platformType":0,)"
                             R"("sdkVersion":"1.2","appVersion":"9.1","studentUserId":77,"serialNumber":)";
    RemoteConstants::logOnOff = true;
    // The pupil's code is masked inside the message, but the record's own encodeParams field keeps
    // it.
    QuillDebug::LogNet(R"({"encodeParams":"pupil-4711"})");
    ExpectLast(line + R"(0,"msg":"{\"encodeParams\":\"***\"}","encodeParams":"pupil-4711"})");
    QuillDebug::LogNet("b");
    ExpectLast(line + R"(1,"msg":"b","encodeParams":"pupil-4711"})");
    // The lines are numbered 0, 1 and so on; after Dispose the next one, "c", starts at 0 again.
    ReportManager::instance().Dispose();
    QuillDebug::LogNet("c");
    ExpectLast(line + R"(0,"msg":"c","encodeParams":"pupil-4711"})");
    // The switch is shared by the whole program, so it is turned off before other tests log
    // anything.
    RemoteConstants::logOnOff = false;
}

TEST_F(WireTest, TheProgramIsDescribedInFiveKeys)
{
    // The qualified call goes past the override in AnsweredQuestion, which would copy Remarks and
    // leave SdkInfo alone.
    ReportRemarks remarks;
    logic->ReportedLogic::GetRemarks(*question, remarks);
    // The device part is written by ToJson from an empty DeviceInfo, so new fields there do not
    // break this text.
    EXPECT_EQ(remarks.SdkInfo,
        R"({"SdkVersion":"1.2","AppVersion":"9.1","RecordPermission":-1,"DeviceInfo":)" + ToJson(DeviceInfo())
            + R"(,"IsMute":false})");
    EXPECT_EQ(remarks.QuesionAudio, std::nullopt);
}

}
}
