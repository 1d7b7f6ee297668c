#include "ReportingTest.h"
#include "engine/storage/Files.h"
#include "foundation/events/KiteEventManager.h"
#include "launch/RemoteConstants.h"
#include "reporting/DataReportManager.h"
#include "reporting/DotReport.h"
#include "reporting/QuestionReport.h"
#include "reporting/ReportOutbox.h"
#include "reporting/ReportStore.h"

#include <algorithm>
#include <sys/wait.h>
#include <unistd.h>

namespace QuillbayTemplate {
namespace {

struct DeliveryTest : ReportingTest {
    DeliveryTest() : listener(Log::Listen([this](const std::string& text, auto&&...) { log += text + "\n"; })) { }
    ~DeliveryTest() override
    {
        Log::StopListening(listener);
        RemoteConstants::dotOnOff = false;
    }

    // A record that is told apart by its number.
    static void Report(int64_t number) { QuestionReport::ReportData(JumpQuestionEntity({ number })); }
    // The numbers in the order in which they came. Those that leave in neighbouring frames may overtake each other.
    std::string Arrived(const TestServer& at) const
    {
        std::string numbers;
        for (const TestServer::Request& request : at.Requests())
            numbers += request.body.substr(request.body.find('[') + 1, 1);
        return numbers;
    }
    static List<std::string> Kept()
    {
        List<std::string> files;
        for (const std::string& folder : ReportStore::Folders()) {
            const List<std::string> inside = Files::FilesIn(folder);
            files.insert(files.end(), inside.begin(), inside.end());
        }
        return files;
    }
    bool HasSent(std::string_view part) const
    {
        const std::vector<std::string> sent = Sent();
        return std::any_of(sent.begin(), sent.end(), [&](const std::string& s) { return s.find(part) != s.npos; });
    }
    bool HasLogged(std::string_view line) const { return log.find(line) != log.npos; }

    std::string log;
    int listener;
};

static const TestServer::Reply fine { .body = R"({"code":200,"data":{"more":1}})" };

TEST_F(DeliveryTest, EachAnswerOfTheServerHasItsConsequence)
{
    struct Case {
        std::vector<TestServer::Reply> replies; // the last one goes on
        size_t posts; // in four seconds
        bool isKept;
    };
    const Case cases[] = {
        { { fine }, 1, false },
        { { { .body = fine.body, .delay = 0.3s } }, 1, false },
        { { { .body = R"({"code":500})" }, { .status = 503 }, { .body = "{}" }, fine }, 4, false },
        { { { .body = R"({"code":500})" } }, 5, true },
        { { { .body = "<html>" } }, 5, true }, // a hotel's login page
        { { { .body = "" } }, 5, true },
        { { { .body = fine.body, .cutAt = 3 }, fine }, 2, false },
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(&c - cases);
        const size_t before = server.Requests().size();
        size_t next = 0;
        server.Answer([&](const TestServer::Request&) { return c.replies[std::min(next++, c.replies.size() - 1)]; });
        Report(1);
        Play(4s);
        EXPECT_EQ(server.Requests().size() - before, c.posts);
        EXPECT_EQ(Kept().size(), size_t(c.isKept));
        server.Answer([](const TestServer::Request&) { return fine; });
        Play(5s);
        EXPECT_EQ(Kept().size(), 0u);
    }
}

TEST_F(DeliveryTest, WhatNobodyHasTakenGoesOutAtTheNextStart)
{
    server.Stop();
    for (int i = 1; i < 10; ++i) {
        Report(i);
        Play(0.3s);
    }
    GearLib::Slot::DisposeAll(); // the program is killed, and nobody tidies up
    EXPECT_EQ(Kept().size(), 9u);
    for (const std::string& file : Kept())
        EXPECT_EQ(Files::ReadText(file).find("pupil-4711"), std::string::npos);

    LessonData::instance().AppParams.encodeParams = "another pupil";
    server.Start();
    Play(1s);
    EXPECT_EQ(Arrived(server), "123456789");
    for (const TestServer::Request& request : server.Requests())
        EXPECT_NE(request.body.find("pupil-4711"), std::string::npos);
    EXPECT_EQ(Kept().size(), 0u);
}

TEST_F(DeliveryTest, WhatIsRefusedForLongOrDamagedGoes)
{
    server.Stop();
    for (int i = 1; i < 5; ++i) {
        Report(i);
        Play(0.1s);
    }
    GearLib::Slot::DisposeAll();
    const List<std::string> kept = Kept();
    // The first one was made before the holidays, and is refused now; the second one was refused even then.
    Files::Move(kept[0], Files::Join(Files::Folder(kept[0]), "0000000000000001"));
    KeptReport refused = *ReportStore::Read(kept[1]);
    refused.refusedAt = 1;
    Files::Move(ReportStore::Keep(refused), kept[1]);
    Files::Write(kept[2], "half of");
    server.Answer([](const TestServer::Request& request) {
        const bool isRefused
            = request.body.find("[1]") != std::string::npos || request.body.find("[2]") != std::string::npos;
        return isRefused ? TestServer::Reply { .status = 413 } : fine;
    });
    server.Start();
    Play(6s);
    EXPECT_EQ(Arrived(server), "12412") << "a server that takes nothing at all may be out of order";
    EXPECT_EQ(Kept().size(), 1u);
    EXPECT_TRUE(Logged("for thirty days") && Logged("it cannot be read"));
    server.Answer([](const TestServer::Request&) { return fine; });
    Play(30s);
    EXPECT_EQ(Kept().size(), 0u);
}

TEST_F(DeliveryTest, WithAFullDiskARecordLivesAsLongAsTheRun)
{
    WriteFile("data/reports", "in the way");
    server.Stop();
    Report(1);
    Play(5s);
    server.Start();
    Play(10s);
    EXPECT_EQ(Arrived(server), "1");
    while (Logged("Not a directory")) { }
}

TEST_F(DeliveryTest, WhatCannotBeReadForAMomentStays)
{
    KeptReport report;
    report.url = server.Url("");
    const std::string file = ReportStore::Keep(report);
    Files::Delete(file);
    Files::CreateFolder(file); // which no read gets through
    EXPECT_FALSE(ReportStore::Read(file));
    EXPECT_TRUE(Files::FolderExists(file));
    while (Logged(file)) { }
}

TEST_F(DeliveryTest, TwoRunsKeepTheirRecordsApart)
{
    KeptReport report;
    report.url = server.Url("");
    ReportStore::Keep(report);
    const pid_t other = fork();
    for (int i = 0; i < 100; ++i)
        ReportStore::Keep(report);
    if (!other)
        _exit(0);
    waitpid(other, nullptr, 0);
    EXPECT_EQ(Kept().size(), 201u);
}

TEST_F(DeliveryTest, WhatTheServerRefusesHoldsNobodyUp)
{
    server.Stop();
    for (int i = 1; i < 4; ++i)
        Report(i);
    Play(3s);
    server.Answer([](const TestServer::Request& request) {
        return request.body.find("[1]") == std::string::npos ? fine : TestServer::Reply { .status = 413 };
    });
    server.Start();
    Play(10s);
    EXPECT_EQ(Arrived(server).substr(0, 3), "123");
    EXPECT_EQ(Kept().size(), 1u);
    const size_t before = server.Requests().size();
    Play(1000s); // as long as it is refused, it is tried later and later
    const size_t after = server.Requests().size();
    EXPECT_NEAR(double(after - before), 4, 1);
    Play(1000s);
    EXPECT_LE(server.Requests().size(), after + 1);
}

TEST_F(DeliveryTest, WhatBreaksTheServerHoldsNobodyUp)
{
    server.Stop();
    for (int i = 1; i < 4; ++i)
        Report(i);
    Play(3s);
    for (const std::string& file : Kept()) // made while the clock was wrong: without an answer it stays all the same
        Files::Move(file, Files::Join(Files::Folder(file), "0000000000" + Files::Name(file).substr(10)));
    ReportOutbox::instance().Dispose();
    Play(10s);
    EXPECT_EQ(Kept().size(), 3u);
    server.Answer([](const TestServer::Request& request) {
        return request.body.find("[1]") == std::string::npos ? fine : TestServer::Reply { .status = 500 };
    });
    server.Start();
    Play(300s);
    EXPECT_EQ(Kept().size(), 1u);

    server.Stop();
    for (int i = 2; i < 4; ++i)
        Report(i);
    Play(3s);
    server.Start();
    for (int i = 0; i < 2; ++i) { // each new answer tells that the server is well
        Play(2s);
        Report(4);
    }
    Play(1s);
    EXPECT_EQ(Kept().size(), 1u);
}

TEST_F(DeliveryTest, AServerThatComesBackGetsEverything)
{
    server.Stop();
    for (int i = 1; i < 4; ++i)
        Report(i);
    Play(0.7s);
    server.Start();
    Play(3s);
    std::string arrived = Arrived(server);
    std::sort(arrived.begin(), arrived.end());
    EXPECT_EQ(arrived, "123");
}

TEST_F(DeliveryTest, WhenTheServerIsWellAgainWhatWaitedFollowsTheNextAnswer)
{
    for (const int status : { 401, 500 }) {
        SCOPED_TRACE(status);
        server.Answer([status](const TestServer::Request&) { return TestServer::Reply { .status = status }; });
        for (int i = 1; i < 4; ++i)
            Report(i);
        Play(1000s);
        EXPECT_EQ(Kept().size(), 3u);
        server.Answer([](const TestServer::Request&) { return fine; });
        Report(4);
        Play(5s);
        EXPECT_EQ(Kept().size(), 0u);
    }
}

TEST_F(DeliveryTest, WhatFailedWaitsBehindTheOthers)
{
    int posts = 0;
    server.Answer([&](const TestServer::Request&) {
        return TestServer::Reply { .status = posts++ ? 200 : 500, .body = R"({"code":200})" };
    });
    Report(1);
    Play(0.4s);
    Report(2);
    Play(1s);
    EXPECT_EQ(Arrived(server), "121");
}

TEST_F(DeliveryTest, RecordsStayInTheirEnvironment)
{
    TestServer other;
    Report(1); // not yet sent when the module is unloaded
    Send("UnloadOrvix");
    data.Dispose();
    Report(2); // nobody's
    LessonData& next = LessonData::instance();
    next.AppParams.encodeParams = "another pupil";
    next.GameConfig.SdkReportConfig.develop_url = other.Url("");
    Report(3);
    next.AppParams.IsPreView = true;
    Report(4);
    Play(0.2s);
    EXPECT_EQ(Arrived(server) + Arrived(other), ""); // a preview run sends nothing
    next.AppParams.IsPreView = false;
    Play(0.2s);
    EXPECT_EQ(Arrived(server), "1");
    EXPECT_EQ(Arrived(other), "3"); // what was answered in a preview run is no answer
}

TEST_F(DeliveryTest, EveryCourseTypeHasAManager)
{
    DataReportManager& manager = DataReportManager::Instance();
    const auto play = [&] {
        const size_t before = server.Requests().size();
        manager.Init();
        manager.BeginQuestion();
        manager.Start();
        manager.End(question, logic);
        manager.IfSetDefaultData("default");
        manager.Over();
        manager.CompleteQuestion();
        manager.Clear();
        Play(0.2s);
        return server.Requests().size() - before;
    };
    EXPECT_EQ(play(), 3u); // the start, the answer, the end
    EXPECT_TRUE(HasSent(R"("xfResult":"default")"));
    data.AppParams.courseType = CourseType::Evaluation;
    EXPECT_EQ(play(), 2u);
    data.AppParams.courseType = CourseType::Homework;
    logic->isReported = false;
    EXPECT_EQ(play(), 2u);

    manager.Init();
    manager.End(std::make_shared<DataBase>(), logic); // the container of a game
    manager.End(nullptr, nullptr);
    logic->isReported = true;
    question->QType = "x"; // the record goes without it
    manager.End(question, logic);
    EXPECT_TRUE(Logged("\"x\" is no type of question"));
    manager.Over();
    Play(0.2s);
    EXPECT_TRUE(HasSent(R"("questionType":0,"templateType":0,"panelType":4)"));
}

TEST_F(DeliveryTest, DotsMarkTheWayThroughAHomework)
{
    const auto dot = [&](ReportType type, int gameQuestionNum = 0) {
        const size_t before = server.Requests().size();
        DotReport::Instance().ReportData(type, gameQuestionNum);
        Play(0.1s);
        std::string sent;
        for (size_t i = before; i < Sent().size(); ++i)
            sent += Sent()[i] + "\n";
        return sent;
    };
    const auto posted = [](int questionNum, int type) {
        return Format("POST /homeworkUserLog/dot/add {\"encodeParams\":\"pupil-4711\",\"appId\":12,\"questionNum\":{0},"
                      "\"platformType\":2,\"dotType\":{1}}\n",
            questionNum, type);
    };
    EXPECT_EQ(dot(ReportType::downLoadOver), ""); // the server has not asked for them
    RemoteConstants::dotOnOff = true;
    EXPECT_EQ(dot(ReportType::startDownLoad), posted(0, 1));
    EXPECT_EQ(dot(ReportType::downLoadOver), posted(4, 2));
    Send("GameOver"); // before any question is done
    EXPECT_EQ(dot(ReportType::startDownLoad), posted(4, 1));
    EXPECT_EQ(dot(ReportType::doFirstQuestionOver), posted(4, 3));
    logic->lesson.NowIndex = 5;
    EXPECT_EQ(dot(ReportType::doFirstQuestionOver), "");
    EXPECT_EQ(dot(ReportType::gamePlaying, 7), posted(7, 7));
    EXPECT_EQ(dot(ReportType::gameOver), posted(5, 8));
    logic->lesson.IsLastQuestion = true;
    EXPECT_EQ(dot(ReportType::gameOver),
        posted(5, 8) + "PUT /12/homeworkAdvanced/lesson/student/question/status/pupil-4711 pupil-4711\n");
    Send("GameOver");
    Play(0.1s);
    EXPECT_EQ(Sent().back() + "\n", posted(-1, 4));

    const size_t before = server.Requests().size();
    DotReport::Instance().ReportData(ReportType::gameOver);
    Send("UnloadOrvix"); // the pupil leaves at once, and the homework is done all the same
    Play(0.1s);
    EXPECT_EQ(server.Requests().size(), before + 2);
    EXPECT_EQ(dot(ReportType::finish), ""); // a new launch starts anew
    EXPECT_FALSE(HasLogged("pupil-4711"));
}

}
}
