#include "Harness.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"

#include <thread>

namespace QuillbayTemplate {
namespace {

struct LogTest : PlayerTest {
    LogTest()
        : listener(Log::Listen([this](const std::string& text, auto&&...) { log += text + "\n"; })),
          upload(std::exchange(QuillDebug::Upload, [](const std::string& line) { uploaded += line + "\n"; }))
    {
        uploaded.clear();
    }
    ~LogTest() override
    {
        Log::StopListening(listener);
        QuillDebug::Upload = upload;
        RemoteConstants::logOnOff = false;
    }
    std::string log;
    static inline std::string uploaded;
    int listener;
    void (*upload)(const std::string&);
};

TEST_F(LogTest, ReleaseKeepsTheDeviceSilentAndStillUploads)
{
    QuillDebug::LogNet("before the launch");
    LessonData::instance().AppParams.envType = EnvType::Release;
    QuillDebug::LogError("hidden");
    QuillDebug::LogErrorNet("not asked for");
    RemoteConstants::logOnOff = true;
    QuillDebug::LogErrorNet("asked for");
    LessonData::instance().AppParams.encodeParams = "pupil-4711";
    std::thread([] { Log::Error("the engine's own, of pupil-4711"); }).join();
    Frames();
    Log::Warning("no error");
    EXPECT_EQ(log, "before the launch\n");
    EXPECT_EQ(uploaded, "asked for\nthe engine's own, of ***\n");
}

TEST_F(LogTest, SecretsAreBlottedOut)
{
    LessonData::instance().AppParams.encodeParams = "pupil%2F4711==";
    const std::pair<const char*, const char*> cases[] = {
        { R"({"encodeParams":"ab\/c\"d==","appId":3})", R"({"encodeParams":"***","appId":3})" },
        { R"({"EncodeParams" : "x"})", R"({"EncodeParams" : "***"})" },
        { R"({"msg":"{\"encodeParams\":\"abc\",\"mp3Bytes\":\"UklGRg==\"}","mp3Bytes":null})",
            R"({"msg":"{\"encodeParams\":\"***\",\"mp3Bytes\":\"***\"}","mp3Bytes":null})" },
        { R"({"azure":{"address":"speech.example","token":"t1","key":"k1"}})",
            R"({"azure":{"address":"speech.example","token":"***","key":"***"}})" },
        { "https://a.example/b?appId=3&encodeParams=abc&courseType=2",
            "https://a.example/b?appId=3&encodeParams=***&courseType=2" },
        { "encodeParams: abc\n做题用时: 3", "encodeParams: ***\n做题用时: 3" },
        { "PUT https://a.example/status/pupil%2F4711==", "PUT https://a.example/status/***" },
        { "encodeParams is empty...", "encodeParams is empty..." },
    };
    for (const auto& [line, masked] : cases)
        EXPECT_EQ(QuillDebug::Masked(line), masked);
    // A long recording, too.
    EXPECT_EQ(QuillDebug::Masked(R"({"mp3Bytes":")" + std::string(2'000'000, 'A') + R"("})"), R"({"mp3Bytes":"***"})");

    RemoteConstants::logOnOff = true;
    QuillDebug::LogNet(cases[0].first);
    EXPECT_EQ(log, std::string(cases[0].second) + "\n日志上报\n");
    EXPECT_EQ(uploaded, std::string(cases[0].second) + "\n");
}

TEST_F(LogTest, CollectedLinesGoToAFile)
{
    const std::string file = Folders::Data() + "/AssetsLog.txt";
    QuillDebug::LogMessage("a");
    QuillDebug::LogMessage("b");
    EXPECT_EQ(QuillDebug::GetLogMessage(), "a\nb\n");
    QuillDebug::LogFile();
    QuillDebug::LogFile(); // nothing new
    EXPECT_EQ(Files::ReadText(file), "a\nb\n");
    QuillDebug::LogFile("c", Folders::Data() + "/new/folder");
    EXPECT_EQ(Files::ReadText(Folders::Data() + "/new/folder/AssetsLog.txt"), "c\n");
}

}
}
