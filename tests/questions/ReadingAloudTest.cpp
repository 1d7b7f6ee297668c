#include "TestHost.h"
#include "engine/core/Clock.h"
#include "engine/sound/Microphone.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/reading/ReadFollowLogic.h"
#include "questions/reading/StoryReadFollowUI.h"
#include "reporting/DataReportBase.h"
#include "screens/SoundManager.h"
#include "screens/stack/EventParams.h"
#include "speech/SpeechService.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {
namespace {

class ReadingAloudTest : public LessonTest {
protected:
    ReadingAloudTest()
    {
        service.Use();
        XVoice::Instance().XVoiceInit();
        Speak(2);
    }

    // From now on, and from the start of each recording on.
    void Speak(double seconds)
    {
        constexpr int rate = 16000;
        std::vector<float> samples(size_t(seconds * rate) + 1);
        for (size_t i = 0; i + 1 < samples.size(); ++i)
            samples[i] = 0.8f * float(std::sin(double(i) * 0.07));
        voice = Make<AudioClip>("voice", int(samples.size()), 1, rate);
        voice->SetSamples(samples);
        Microphone::Hear(voice);
    }

    // A lesson of one question.
    void Open(const std::string& screenName, const std::string& more = {}, int contentType = 3)
    {
        SoundManager::Instance().StopAllUsedSound();
        OpenStage();
        Start(Format(R"({"WorkList": [{"Data": {"DataClassName": "DataReadFollow", "LogicClassName": "ReadFollowLogic",
            "PrefabName": "SimplePrefab/{0}", "QType": "3", "PanelType": "5", "ContentType": {1}, "Question": "你好。",
            "ConfigAnswer": "你好。", "OptionDataList": [{"Option": "你好。", "AudioName": "pingguo", "PicName": "cat"}]
            {2}}}]})",
            screenName, contentType, more));
        Frames();
        screen = Top().As<ReadFollowBase>();
        logic = LogicMng::Instance()->FindLogic("ReadFollowLogic").As<ReadFollowLogic>();
    }
    void TapMicrophone() { Tap(*screen->GetNode().Find("Panel/Microphone")); }
    // The pupil has heard the text, and begins.
    void Begin()
    {
        ASSERT_TRUE(PlayUntil([this] { return screen->IsCanTouchAudioOrMic && Playing().empty(); }));
        Play(0.5s);
        TapMicrophone();
        ASSERT_TRUE(logic->IsRecording);
    }

    // What is heard until then, each sound once.
    std::string Listen(const std::function<bool()>& until, Seconds atMost = 60s)
    {
        std::vector<std::string> all, last;
        const auto HaveCome = [&] {
            const std::vector<std::string> now = Playing();
            for (const std::string& sound : now) {
                if (std::find(last.begin(), last.end(), sound) == last.end())
                    all.push_back(sound);
            }
            last = now;
            return until();
        };
        EXPECT_TRUE(PlayUntil(HaveCome, atMost));
        return Join(all, " ");
    }
    bool IsOver() const { return !screen || screen->ThisQIsOver; }

    SpeechService service;
    Own<AudioClip> voice;
    Ptr<ReadFollowBase> screen;
    Ptr<ReadFollowLogic> logic;
};

TEST_F(ReadingAloudTest, TheServiceDecidesHowItGoesOn)
{
    struct {
        const char* screen;
        SpeechService::Manner manner;
        const char* heard;
        size_t readings;
    } const cases[] = {
        { "NewStoryReadFollowUI", SpeechService::Well, "pingguo recordStarTip good3 microphone", 1 },
        { "NewStoryReadFollowUI", SpeechService::Badly,
            "pingguo recordStarTip good1 microphone replay pingguo recordStarTip good1 microphone", 2 },
    };
    for (const auto& [name, manner, heard, readings] : cases) {
        const size_t before = service.Readings().size();
        service.Answer(manner);
        Open(name);
        PlayUntil([] { return bool(Pupil::Question()); });
        const Task<> reading = pupil->Answer(true);
        EXPECT_EQ(Listen([this] { return IsOver(); }), std::string(heard) + " gameOver") << name;
        EXPECT_EQ(service.Readings().size() - before, readings);
        EXPECT_EQ(service.Readings().back().text, "\uFEFF你好。");
    }
    EXPECT_EQ(service.Problems(), "");
}

TEST_F(ReadingAloudTest, ARecordingEndsByItself)
{
    struct {
        int contentType;
        double voice;
        int fixedTime; // without listening for the end
        double end;
    } const cases[] = {
        { 1, 0, 0, 5 }, // nobody says anything
        { 1, 2, 0, 3.5 }, // a word, and three quiet moments
        { 1, 60, 0, 10.5 }, // no end
        { 3, 0, 0, 10 }, // a sentence needs time
        { 3, 2, 0, 6.5 },
        { 3, 2, 15, 15 },
    };
    framesPerSecond = 20;
    for (const auto& [contentType, seconds, fixedTime, end] : cases) {
        Speak(seconds);
        Open("NewStoryReadFollowUI", {}, contentType);
        screen->customRecordTime = fixedTime;
        screen->isOpenMuteVoice = !fixedTime;
        Begin();
        const double start = Clock::Time();
        EXPECT_TRUE(PlayUntil([this] { return !logic->IsRecording; }, 30s));
        EXPECT_NEAR(Clock::Time() - start, end, 0.1) << contentType << ", " << seconds;
        EXPECT_EQ(logic->GetReadFollowTimes(), 1);
    }
}

}
}
