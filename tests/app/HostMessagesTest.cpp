/*
 * Sends messages to the player as a host app would and checks what they leave in the lesson data,
 * the store and the log. Tell passes the text to player_send and lets frames run before the test
 * looks at the effects. In the other direction, TestHost records what the player asks and supplies
 * the answers.
 */
#include "Harness.h"
#include "TestHost.h"

#include "app/AppResponse.h"
#include "app/LocalStorageManager.h"
#include "app/NativeBridge.h"
#include "engine/storage/KeyValues.h"
#include "foundation/events/KiteEventManager.h"
#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "launch/RemoteConstants.h"

namespace QuillbayTemplate {
namespace {

class HostMessagesTest : public PlayerTest {
protected:
    // Both are shared by the whole process and outlive the fixture, so a later test would find
    // what this one left.
    ~HostMessagesTest() override
    {
        RemoteConstants::logOnOff = false;
        LessonData::instance().PlayerInfo = {};
    }
    void Tell(const char* object, const char* method, const std::string& text)
    {
        player_send(object, method, text.c_str());
        Frames();
    }
    void Launch(const std::string& text) { Tell("host", "RecesiveAppMsg", text); }

    // The host is declared before the node, so it is connected before the components exist and
    // outlives them.
    TestHost host;
    Ptr<Node> node = Show("<Node name='host'><AppResponse/><PlayerInfoResponse/></Node>");
};

TEST_F(HostMessagesTest, ALaunchIsTakenAsAWhole)
{
    using Language = LessonData::Language;
    // Damaged stored data is logged and does not stop the launch.
    KeyValues::Set("Quillbay_homework", "{damaged");
    Launch(R"({"appId":10000,"courseType":1,"questionNum":5,"serialNumber":7,"studentUserId":12345678901})");
    EXPECT_TRUE(Logged("Quillbay_homework"));
    const LessonData& lesson = LessonData::instance();
    EXPECT_TRUE(lesson.ReceiveAppDataOver);
    EXPECT_EQ(lesson.PlatformType, 2);
    // Five questions were sent, yet with courseType 1 the number becomes 0; the second launch,
    // with courseType 2, keeps its 5. The user id does not fit into 32 bits, and the serial number
    // 7 ends up in the file name.
    EXPECT_EQ(lesson.AppParams.questionNum, 0);
    EXPECT_EQ(lesson.AppParams.studentUserId, 12345678901);
    EXPECT_EQ(lesson.LessonConfigName(), "Lesson7Config.txt");
    EXPECT_EQ(lesson.BusinessLanguage, Language::English);

    LocalStorageManager::instance().SaveLogOff(true);
    EXPECT_TRUE(Logged("Quillbay_homework"));
    Launch(R"({"appId":100000,"courseType":2,"questionNum":5})");
    EXPECT_TRUE(RemoteConstants::logOnOff);
    EXPECT_EQ(lesson.BusinessLanguage, Language::Chinese);
    EXPECT_EQ(lesson.AppParams.questionNum, 5);
    // The first launch said 7: a field left out goes back to its default instead of keeping the
    // old value.
    EXPECT_EQ(lesson.AppParams.serialNumber, 0);
    auto settings = std::make_shared<SdkGameRunConfig>();
    settings->logOnOff = false;
    RemoteConstants::RemoteConfig(settings);
    EXPECT_FALSE(LocalStorageManager::instance().ReadLocalData().LogSwitch);

    // A refused text leaves the launch before it untouched, so questionNum is still 5 afterwards.
    for (const char* refused : { "UnloadOrvix", "null", "no JSON" }) {
        Launch(refused);
        EXPECT_TRUE(Logged(refused == std::string("UnloadOrvix") ? "先卸载当前的orvix!!!" : "参数反序列化失败！"));
    }
    EXPECT_TRUE(Logged("the launch parameters"));
    EXPECT_EQ(lesson.AppParams.questionNum, 5);
    Launch(R"({"questionNum":6,"studentUserId":"me"})");
    EXPECT_TRUE(Logged("the launch parameters: studentUserId"));
    EXPECT_EQ(lesson.AppParams.questionNum, 6) << "a wrong field costs only itself";
}

TEST_F(HostMessagesTest, APageLaunchesAsAWholeToo)
{
    Launch(R"({"studentUserId":9,"appId":3})");
    Tell("host", "GetPlayerInfo",
        R"({"QNum":2,"QNums":"1,2","LessonNum":4,"CourseType":2,"DeviceInfo":"5bmz5p2/","IsPreView":2,"RedisKey":"r"})");
    const AppParams& launch = LessonData::instance().AppParams;
    EXPECT_EQ(launch.questionNum, 2);
    EXPECT_EQ(launch.questionNums, "1,2");
    // The user id is still that of the launch before, since the page's message brings none.
    EXPECT_EQ(launch.studentUserId, 9);
    EXPECT_FALSE(launch.IsPreView);
    const PlayInfo& kept = LessonData::instance().PlayerInfo;
    // QNums is joined in to show that it is empty here, although its "1,2" reached the launch
    // parameters. IsPreView stays 2 here but is false there.
    EXPECT_EQ(kept.DeviceInfo + kept.RedisKey + kept.QNums, "平板r");
    EXPECT_EQ(kept.IsPreView, 2);

    // One bad field refuses the whole message: questionNum stays 2 and does not become 3.
    Tell("host", "GetPlayerInfo", R"({"QNum":3,"DeviceInfo":"*"})");
    EXPECT_TRUE(Logged("DeviceInfo is no Base64"));
    EXPECT_EQ(launch.questionNum, 2);
}

TEST_F(HostMessagesTest, CommandsGoBothWays)
{
    host.Answer("callStaticNative", R"({"code":0,"message":"fine","result":[1]})");
    const Command command = Command::CreateCommand("com.xsrecord.XSRecord", "stop", { "1" });
    EXPECT_EQ(NativeBridge::CallStaticNative(command)->result.text, "[1]");
    EXPECT_EQ(host.asked.back().text,
        R"({"clsName":"com.xsrecord.XSRecord","funName":"stop","callback":false,"args":["1"],"callbackId":null})");
    // The host has no answer to callNative yet, so the player gets null and has no result.
    EXPECT_FALSE(NativeBridge::CallNative(command));
    host.Answer("callNative", "no JSON");
    EXPECT_FALSE(NativeBridge::CallNative(command));
    EXPECT_TRUE(Logged("the host's answer"));

    int results = 0;
    KiteEventManager::Instance().RegisterEventMessage(
        KiteEventName::XFVoiceResult, On(node.Get(), [&results](EventParams) { ++results; }));
    NativeBridge::Init();
    EXPECT_EQ(host.asked.back().operation, "setOrvixCall");
    const std::string result = R"({"funName":"ParseResult","args":[{"score":3}]})";
    Tell("com.orvixbridge.OrvixCall", "CallOrvix", result);
    Tell("host", "ReceiveNativeAppMsg", result);
    EXPECT_EQ(results, 2);
    Tell("com.orvixbridge.OrvixCall", "CallOrvix", R"({"funName":"ParseResult","args":null})");
    Tell("com.orvixbridge.OrvixCall", "CallOrvix", "[]");
    EXPECT_TRUE(Logged("the host's command"));
    // Neither null arguments nor a text that is no command raises the event, so the count stays at
    // the two from before.
    EXPECT_EQ(results, 2);
}

TEST_F(HostMessagesTest, TheHostMayHaveNoAnswers)
{
    // Without an answer the microphone counts as allowed, and the disk space is -1.
    EXPECT_TRUE(NativeLinker::OpenMicPermission());
    EXPECT_EQ(NativeLinker::GetFreeDiskSpace(), -1);
    host.Answer("HasRecordPermission", "false");
    host.Answer("GetFreeDiskSpace", "600");
    EXPECT_FALSE(NativeLinker::OpenMicPermission());
    EXPECT_EQ(NativeLinker::GetFreeDiskSpace(), 600);
}

TEST_F(HostMessagesTest, TheStoreRemembersLessons)
{
    LocalStorageManager& store = LocalStorageManager::instance();
    EXPECT_FALSE(store.GetLocalStoreData());
    for (const char* lesson : { "Lesson5", "Lesson6", "Lesson5" })
        store.AddLessonInfo(3, lesson);
    EXPECT_EQ(
        KeyValues::Get("Quillbay_homework"), R"({"HomeWorkLocalDic":{"3":["Lesson5","Lesson6"]},"LogSwitch":false})");
    // The lesson asked about is passed over under its own number, so 3 gets Lesson6, which is
    // taken out of the store as well. Lesson5 remains and comes out for 4, where the number
    // differs.
    EXPECT_EQ(store.TryGetLessonInfo(3, "Lesson5"), std::pair(3, std::string("Lesson6")));
    EXPECT_FALSE(store.TryGetLessonInfo(3, "Lesson5"));
    EXPECT_EQ(store.TryGetLessonInfo(4, "Lesson5"), std::pair(3, std::string("Lesson5")));
    EXPECT_FALSE(store.TryGetLessonInfo(4, "Lesson5"));
    EXPECT_EQ(store.IOS_Recorded() + store.IOS_Recorded(), "true");
}

}
}
