#include "TestHost.h"
#include "engine/core/Clock.h"
#include "engine/sound/Microphone.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "launch/RemoteConstants.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/reading/ReadFollowCtrlPanel.h"
#include "questions/reading/ReadFollowLogic.h"
#include "questions/reading/ShowWordMgr.h"
#include "questions/reading/StoryReadFollowUI.h"
#include "reporting/DataReportBase.h"
#include "screens/SoundManager.h"
#include "screens/stack/EventParams.h"
#include "speech/BizLangConfig.h"
#include "speech/SpeechService.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {
namespace {

class ReadingAloudTest : public LessonTest {
protected:
    ReadingAloudTest()
    {
        framesPerSecond = 20;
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

    // A lesson with a question for each of these screens.
    void Open(const std::vector<std::string>& screens, const std::string& more = {}, int contentType = 3)
    {
        std::vector<std::string> entries;
        for (const std::string& name : screens)
            entries.push_back(Format(R"({"Data": {"DataClassName": "DataReadFollow",
                "LogicClassName": "ReadFollowLogic", "PrefabName": "SimplePrefab/{0}", "QType": "3", "PanelType": "5",
                "ContentType": {1}, "Question": "你好。", "ConfigAnswer": "你好。",
                "OptionDataList": [{"Option": "你好。", "AudioName": "pingguo", "PicName": "cat"}] {2}}})",
                name, contentType, more));
        SoundManager::Instance().StopAllUsedSound();
        OpenStage();
        Start(Format(R"({"WorkList": [{0}]})", Join(entries, ",")));
        Frames();
        screen = Top().As<ReadFollowBase>();
        logic = LogicMng::Instance()->FindLogic("ReadFollowLogic").As<ReadFollowLogic>();
    }
    void Open(const std::string& name, const std::string& more = {}, int contentType = 3)
    {
        Open(std::vector { name }, more, contentType);
    }
    void TapMicrophone() { Tap(*screen->GetNode().Find("Panel/Microphone")); }
    void WaitForTheText()
    {
        ASSERT_TRUE(PlayUntil([this] { return screen->IsCanTouchAudioOrMic && Playing().empty(); }));
        Play(0.5s);
    }
    void Begin()
    {
        WaitForTheText();
        TapMicrophone();
        ASSERT_TRUE(logic->IsRecording);
    }
    void Read()
    {
        Begin();
        Play(1s);
        TapMicrophone();
        ASSERT_FALSE(logic->IsRecording);
    }

    // What is heard until then, each sound once.
    std::string Listen(const std::function<bool()>& until, Seconds atMost = 60s)
    {
        std::vector<std::string> all, last;
        const auto IsOver = [&] {
            if (until())
                return true;
            const std::vector<std::string> now = Playing();
            for (const std::string& sound : now) {
                if (std::find(last.begin(), last.end(), sound) == last.end())
                    all.push_back(sound);
            }
            last = now;
            return false;
        };
        EXPECT_TRUE(PlayUntil(IsOver, atMost));
        return Join(all, " ");
    }
    bool IsOver() const { return !screen || screen->ThisQIsOver; }
    Seconds TimeUntil(const std::function<bool()>& condition)
    {
        const double start = Clock::Time();
        EXPECT_TRUE(PlayUntil(condition, 30s));
        return Seconds(Clock::Time() - start);
    }

    // What a service may say.
    static void Connect(const std::string& sid)
    {
        Send(
            KiteEventName::XFDefaultVoiceResult, std::make_shared<XFDefaultVoiceResult>(R"({"sid":")" + sid + R"("})"));
    }
    static void Judge(const char* service, float score, const std::string& sid, const std::string& text = "你好")
    {
        const auto result = std::make_shared<VoiceResultData>(score);
        result->OriginalStr = text;
        result->VoiceData = std::make_shared<VoiceData>("<xml/>", sid);
        Send(service, std::make_shared<XFVoiceResult>(result));
    }

    SpeechService service;
    Own<AudioClip> voice;
    Ptr<ReadFollowBase> screen;
    Ptr<ReadFollowLogic> logic;
};

TEST_F(ReadingAloudTest, EveryScreenHasItsWay)
{
    struct {
        const char* screen;
        const char* heard;
        SpeechService::Manner manner = SpeechService::Well;
    } const cases[] = {
        { "NewCardReadFollowUI", "pingguo recordStarTip good3 microphone" },
        { "NewPicCardReadFollowUI", "pingguo recordStarTip good3 microphone" },
        { "NewPinYinReadFollowUI", "pingguo recordStarTip good3 microphone" },
        { "NewStoryReadFollowUI", "pingguo recordStarTip good3 microphone" },
        { "NewEnStoryReadFollowUI", "pingguo recordStarTip good3 microphone" },
        { "EvaEnStoryReadFollowUI", "pingguo recordStarTip good3 microphone" },
        { "NewBigPicReadFollowUI", "yu recordStarTip good3 microphone" },
        { "NewHelloReadFollowUI", "yu recordStarTip good3 microphone" },
        { "CardReadFollowUI", "pingguo recordStarTip microphone good3 pingguo" },
        { "PicCardReadFollowUI", "pingguo recordStarTip microphone good3 pingguo" },
        { "PinYinReadFollowUI", "pingguo recordStarTip microphone good3 pingguo" },
        { "StoryReadFollowUI", "pingguo recordStarTip microphone good3 pingguo" },
        { "EnStoryReadFollowUI", "pingguo recordStarTip microphone good3" },
        { "BigPicReadFollowUI", "yu recordStarTip microphone good3 pingguo" },
        { "HelloReadFollowUI", "yu recordStarTip microphone good3" },
        // Who reads badly reads once more.
        { "NewBigPicReadFollowUI", "yu recordStarTip good1 microphone replay pingguo recordStarTip good1 microphone",
            SpeechService::Badly },
        { "HelloReadFollowUI", "yu recordStarTip microphone replay yu recordStarTip microphone good1",
            SpeechService::Badly },
    };
    std::vector<std::string> screens;
    for (const auto& question : cases)
        screens.push_back(question.screen);
    Open(screens, R"(, "QuestionSound": "yu")");
    for (const auto& [name, heard, manner] : cases) {
        ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); })) << name;
        screen = Top().As<ReadFollowBase>();
        service.Answer(manner);
        const Task<> reading = pupil->Answer(true);
        EXPECT_EQ(Listen([this] { return IsOver(); }), heard) << name;
    }
    EXPECT_EQ(service.Readings().size(), 19u);
    EXPECT_EQ(service.Readings().back().text, "\uFEFF你好。");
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
    Open("NewStoryReadFollowUI");
    OpenStage(); // the logic is alone now
    int ends = 0;
    for (const auto& [contentType, seconds, fixedTime, end] : cases) {
        Speak(seconds);
        logic->CurrentData->ContentType = contentType;
        logic->StartRecord();
        logic->IsMuteVoice(On(logic.Get(), [&ends] { ++ends; }), fixedTime, !fixedTime);
        EXPECT_NEAR(TimeUntil([this] { return !logic->IsRecording; }).count(), end, 0.15)
            << contentType << ", " << seconds;
    }
    EXPECT_EQ(ends, 6);
}

TEST_F(ReadingAloudTest, NobodyWaitsForAnAnswerThatCannotCome)
{
    const auto HasStars = [this] { return IsOpen(UIName::StarPanel); };
    for (const auto& [manner, seconds] : { std::pair(SpeechService::Refusing, 0.), { SpeechService::Closing, 0. },
             { SpeechService::Never, 8. }, { SpeechService::Broken, 8. } }) {
        service.Answer(manner);
        Open("NewStoryReadFollowUI");
        Read();
        EXPECT_NEAR(TimeUntil(HasStars).count(), seconds, 0.1) << manner;
        EXPECT_EQ(logic->CalculateStarNum(), 1);
        EXPECT_EQ(Logged("the speech service's result cannot be read"), manner == SpeechService::Broken);
    }

    // Nothing says what the right answer is, or the service does not know the language.
    const size_t judged = service.Readings().size();
    service.Answer(SpeechService::Well);
    Open("NewStoryReadFollowUI", R"(, "ConfigAnswer": "")");
    Read();
    EXPECT_NEAR(TimeUntil(HasStars).count(), 0, 0.1);
    LessonData::instance().BusinessLanguage = LessonData::Language::PinYin;
    BizLangConfig::Clear();
    for (const char* name : { "NewStoryReadFollowUI", "NewPinYinReadFollowUI" }) {
        Open(name, R"(, "Question": "")");
        EXPECT_EQ(screen->GetNode().Find("Page/Paper/Words")->Get<Text>()->GetText(), "你好。") << name;
    }
    Read();
    EXPECT_NEAR(TimeUntil(HasStars).count(), 0, 0.1);
    EXPECT_EQ(service.Readings().size(), judged);
    LessonData::instance().BusinessLanguage = LessonData::Language::Chinese;
    BizLangConfig::Clear();

    // Without a microphone the lesson is still one.
    Microphone::Hear(nullptr);
    Open("NewStoryReadFollowUI");
    Begin();
    EXPECT_NEAR(TimeUntil(HasStars).count(), 5, 0.1);
    EXPECT_TRUE(PlayUntil([this] { return logic->GetReportReadNum() == 2; }));
    Read();
    EXPECT_TRUE(PlayUntil([this] { return IsOver(); }));
}

// The first reading was not judged in time: the pupil has been told to read again, whatever comes afterwards.
TEST_F(ReadingAloudTest, ALateResultDoesNotEndTheQuestion)
{
    TestServer server;
    ReportTo(server);
    service.Answer(SpeechService::Late);
    Open("NewStoryReadFollowUI");
    Read();
    ASSERT_TRUE(PlayUntil([this] { return logic->IsPlayingRecord; }));
    service.GoOn();
    ASSERT_TRUE(Wait([this] { return logic->IsResultBack(); }));
    EXPECT_EQ(logic->CalculateStarNum(), 3);
    service.Answer(SpeechService::Badly);
    ASSERT_TRUE(PlayUntil([this] { return logic->GetReportReadNum() == 2; }));
    Read();
    EXPECT_TRUE(PlayUntil([this] { return IsOver(); }));
    Play(1s);

    // Both readings are told, and one answer, with the better of them.
    Map<std::string, int> reports;
    std::string answer;
    for (const TestServer::Request& request : server.Requests()) {
        ++reports[request.target];
        if (request.target.ends_with("student/question"))
            answer = request.body;
    }
    EXPECT_EQ(reports["/report/voice/test/connection/data"], 2);
    EXPECT_EQ(reports["/report/question/answer/data"], 1);
    for (const char* fact : { R"("starNum":1)", R"("readNum":2)", R"("xfScore":90.0)", R"("score":90.0)",
             R"("mp3Bytes":"UklGR)", R"("xfResult":"ey)" })
        EXPECT_NE(answer.find(fact), std::string::npos) << fact;
}

TEST_F(ReadingAloudTest, AResultBelongsToItsReading)
{
    constexpr const char *online = KiteEventName::XFVoiceResult, *offline = KiteEventName::XSVoiceResult;
    RemoteConstants::xfVoiceOnOff = false;
    Open("NewStoryReadFollowUI");
    Judge(offline, 80, {}); // nothing has been read
    EXPECT_FALSE(logic->IsResultBack());
    for (const char* sid : { "first", "second" }) {
        logic->StartRecord();
        Connect(sid);
        logic->RecordStopItAndSave();
        EXPECT_EQ(logic->IsReadAgain(), sid == std::string("first"));
        if (!logic->IsReadAgain())
            continue;
        logic->GameAgainData();
        Judge(online, 90, "first"); // it comes while the pupil reads again
    }
    EXPECT_FALSE(logic->IsResultBack()) << "nobody has judged the second reading";
    for (const auto& [score, stars] : { std::pair(70.f, 3), { 69.9f, 2 }, { 30.f, 2 }, { 29.9f, 1 } }) {
        Judge(online, score, "second");
        EXPECT_EQ(logic->CalculateStarNum(), stars) << score;
    }
    Judge(online, 95, "third");
    Judge(online, 96, {});
    Judge(online, 97, "second", "再见");
    Judge(online, 50, "first"); // late, and still worth a report
    EXPECT_EQ(logic->GetCurrentXfScore(), 29.9f);
    EXPECT_EQ(logic->GetXfScore(), 50);
    Judge(offline, 29.9f, {});
    EXPECT_EQ(logic->VoiceResultData(), logic->VoiceXfResultData()) << "the online service decides";
    Judge(offline, 30, {});
    EXPECT_EQ(logic->VoiceResultData(), logic->VoiceXsResultData());
    EXPECT_EQ(logic->GetScore(), 50);
    EXPECT_EQ(logic->GetDimensionVal(), 50);

    ReportRemarks remarks;
    logic->GetRemarks(*logic->CurrentData, remarks);
    EXPECT_EQ(remarks.FirstSid + " " + remarks.SecondSid, "first second");
    EXPECT_EQ(remarks.FirstXfResult, "PHhtbC8+");

    // Who greets must only say something.
    const Own<HelloReadFollowLogic> greeting = Make<HelloReadFollowLogic>();
    EXPECT_EQ(greeting->CalculateStarNum(), 1);
    greeting->MuteType = true;
    EXPECT_EQ(greeting->CalculateStarNum(), 2);
}

TEST_F(ReadingAloudTest, WhatMayNotBeRecordedIsPassedOver)
{
    TestHost host;
    host.Answer("HasRecordPermission", "false");
    Open("NewStoryReadFollowUI");
    WaitForTheText();
    TapMicrophone();
    EXPECT_FALSE(logic->IsRecording);
    EXPECT_FALSE(Microphone::IsRecording());
    Play(2s);
    Send(KiteEventName::EventInBack); // somebody looks for the setting
    Play(4s);
    EXPECT_FALSE(IsOver());
    Send(KiteEventName::EventInMain);
    EXPECT_NEAR(TimeUntil([this] { return IsOver(); }).count(), 3, 0.1);
}

TEST_F(ReadingAloudTest, TheButtonsDoWhatTheyShow)
{
    Open("NewStoryReadFollowUI");
    const auto GuideIsSeen
        = [this] { return screen->GetNode().Find("Panel/Guide/Hand")->Get<Figure>()->colour.a > 0.9f; };
    Node& hear = *screen->GetNode().Find("Panel/Hear");
    ASSERT_TRUE(PlayUntil([this] { return !Playing().empty(); }));
    TapMicrophone(); // not yet
    EXPECT_FALSE(logic->IsRecording);
    WaitForTheText();
    EXPECT_FALSE(GuideIsSeen());
    Play(2s);
    EXPECT_TRUE(GuideIsSeen());
    TapMicrophone();
    TapMicrophone();
    EXPECT_TRUE(logic->IsRecording) << "a double tap ends no reading";
    Play(1s);
    EXPECT_FALSE(GuideIsSeen());
    const float left = screen->GetNode().Find("Panel/Time")->Get<Image>()->amount;
    EXPECT_GT(left, 0.85f);
    EXPECT_LT(left, 0.95f);

    // Heard again: what was recorded does not count.
    Tap(hear);
    EXPECT_FALSE(Microphone::IsRecording());
    EXPECT_EQ(logic->GetReadFollowTimes(), 0);
    Tap(hear); // it is being heard
    Read();
    Tap(hear); // it is being judged
    EXPECT_EQ(logic->GetReadFollowTimes(), 1);
    EXPECT_EQ(Listen([this] { return IsOver(); }), "recordStarTip good3 microphone");

    // Who taps as the recording begins by itself has not read yet.
    Open("StoryReadFollowUI");
    ASSERT_TRUE(PlayUntil([this] { return logic->IsRecording; }));
    Tap(screen->MicroIphoneBtn->GetNode());
    EXPECT_TRUE(logic->IsRecording);
    Play(1s);
    Tap(screen->MicroIphoneBtn->GetNode());
    EXPECT_FALSE(logic->IsRecording);

    // Whoever leaves is no longer heard.
    Open("StoryReadFollowUI");
    ASSERT_TRUE(PlayUntil([this] { return logic->IsRecording; }));
    EXPECT_TRUE(Microphone::IsRecording());
    OpenStage();
    EXPECT_FALSE(Microphone::IsRecording());
}

TEST_F(ReadingAloudTest, WhatIsReadIsShown)
{
    const auto Text = [this] { return screen->GetNode().Find("Page/Paper/Words")->Get<engine::Text>(); };
    Open("NewStoryReadFollowUI");
    EXPECT_EQ(Text()->GetText(), "你好。");
    Read();
    ASSERT_TRUE(PlayUntil([this] { return logic->IsPlayingRecord; }));
    EXPECT_EQ(Text()->GetText(), "<color=#10BE60>你</color><color=#10BE60>好</color><color=#10BE60>。</color>");
    Open("CardReadFollowUI", R"(, "ConfigAnswer": "花", "OptionDataList": [{"Option": "花"}])");
    EXPECT_EQ(Text()->GetText() + ToText(Text()->MaxSize()), "花300");

    const Ptr<Node> row = Show(R"(<Node name="row"><ShowWordMgr Item="cell" FontSize="41"/>
        <Node name="cell"><Text/><Node name="pinyin" size="100, 40"><Text/></Node></Node></Node>)");
    const auto Shown = [&row] {
        std::string shown;
        for (const Ptr<engine::Text>& text : row->AllBelow<engine::Text>())
            shown += text->GetText() + " ";
        return shown + ToText(row->LocalPosition().y);
    };
    ShowWordMgr& word = *row->Get<ShowWordMgr>();
    word.Init("你好", "ni_hao");
    EXPECT_EQ(Shown(), "你 ni 好 hao -20");
    EXPECT_EQ(word.Item->FontSize(), 36);
    word.Init("花", "");
    EXPECT_EQ(Shown(), "花 0");
    EXPECT_EQ(word.Item->FontSize(), 41);
    word.Init("你好", "ni hao");
    EXPECT_TRUE(Logged("字和拼音数量对不上"));
    EXPECT_EQ(Shown(), "你 好 0");
}

}
}
