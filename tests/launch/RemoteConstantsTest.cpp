#include "launch/RemoteConstants.h"

#include "Harness.h"
#include "foundation/events/KiteEventManager.h"

namespace QuillbayTemplate {
namespace {

struct RemoteConstantsTest : PlayerTest {
    ~RemoteConstantsTest() override { Send("UnloadOrvix"); }
    static void Receive(std::string_view json) { RemoteConstants::RemoteConfig(ReadRecord<SdkGameRunConfig>(json)); }
};

TEST_F(RemoteConstantsTest, TheServerChangesWhatItNamesUntilTheModuleIsUnloaded)
{
    std::string log;
    const int listener = Log::Listen([&](const std::string& text, auto&&...) { log += text; });
    Receive(R"({"twoStarScore":"80","readFollowWaitForXResult":2500.9,"noMicphoneJumpQuesTime":2999,
        "recordMaxTime_ju":15000,"downloadTimeOut":999,"tryErrorNumber":null,"logOnOff":true,
        "azure":{"address":"speech.example","token":"secret1","key":"secret2"}})");
    Log::StopListening(listener);
    EXPECT_EQ(RemoteConstants::TwoStarScore, 80);
    EXPECT_FLOAT_EQ(RemoteConstants::ReadFollowWaitForXfResult, 2.5f);
    EXPECT_EQ(RemoteConstants::noMicphoneJumpQuesTime, 2);
    EXPECT_FLOAT_EQ(RemoteConstants::recordMaxTime_ju, 15);
    EXPECT_EQ(RemoteConstants::downloadTimeOut_s(), 0);
    EXPECT_EQ(RemoteConstants::tryErrorNumber, 2);
    EXPECT_TRUE(RemoteConstants::xfVoiceOnOff);
    EXPECT_NE(log.find("speech.example"), log.npos);
    EXPECT_EQ(log.find("secret"), log.npos);

    Receive(R"({"xfVoiceOnOff":false})");
    EXPECT_FALSE(RemoteConstants::xfVoiceOnOff);
    EXPECT_EQ(RemoteConstants::TwoStarScore, 80);
    EXPECT_TRUE(RemoteConstants::azureConfig);

    Send("UnloadOrvix");
    EXPECT_EQ(RemoteConstants::TwoStarScore, 70);
    EXPECT_FALSE(RemoteConstants::azureConfig);
    RemoteConstants::TwoStarScore = 90;
    Send("UnloadOrvix"); // nobody listens until the next block
    EXPECT_EQ(RemoteConstants::TwoStarScore, 90);
    Receive("{}");
}

}
}
