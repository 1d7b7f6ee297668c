#include "Harness.h"
#include "TestHost.h"
#include "speech/SpeechService.h"

#include "app/AppResponse.h"
#include "data/DataSimple.h"
#include "engine/core/Base64.h"
#include "engine/core/Json.h"
#include "engine/sound/Microphone.h"
#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "launch/RemoteConstants.h"
#include "screens/SoundManager.h"
#include "screens/stack/EventParams.h"
#include "speech/AudioMixerMsg.h"
#include "speech/BizLangConfig.h"
#include "speech/Recordings.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {
namespace {

// Somebody reads aloud, in English.
class ReadingTest : public PlayerTest {
protected:
    ReadingTest()
    {
        LessonData::instance().BusinessLanguage = LessonData::Language::English;
        const std::string path = Folder() / "voice.wav";
        EXPECT_EQ(std::system(("espeak-ng -w " + path + " 'I like red tomatoes very much indeed'").c_str()), 0);
        voice = AudioClip::Decode(*Files::Read(path), path);
        Microphone::Hear(voice);
        Log::ToTerminal(false);
        logged = Log::Listen([this](const std::string& text, const Log::Callers&, LogLevel) { log += text + "\n"; });
        Hear(KiteEventName::XFVoiceResult);
        Hear(KiteEventName::XSVoiceResult);
        KiteEventManager::Instance().RegisterEventMessage(KiteEventName::XFDefaultVoiceResult,
            On(listener.Get(),
                [this](EventParams told) { sid = VoiceData(told.As<XFDefaultVoiceResult>()->DefaultStr).Sid; }));
        KiteEventManager::Instance().RegisterEventMessage(KiteEventName::OnVoiceResponseCallback,
            On(listener.Get(), [this](EventParams told) { file = told.As<RecordVoiceResult>()->Data; }));
    }
    ~ReadingTest() override
    {
        Log::StopListening(logged);
        KiteEventManager::Instance().UnRegisterAllEvent();
        LessonData::instance().BusinessLanguage = LessonData::Language::Chinese;
    }

    void Hear(const char* event)
    {
        KiteEventManager::Instance().RegisterEventMessage(event, On(listener.Get(), [this](EventParams told) {
            results.push_back(told.As<XFVoiceResult>()->VoiceResultData);
        }));
    }

    void Begin()
    {
        text = BizLangConfig::Instance().ParseReadCharacter(
            {}, "I like tomatoes.", QuillbayConstant::ContentType::SENTENCE);
        results.clear();
        for (XVoice* front : { &XVoice::Instance(), &XVoice::OffLineInstance() })
            front->AudioClearVoice();
        XVoice::Instance().StartRecordVoice(text.XfPhoneticCharacter, ToText(text.XfReadType));
        XVoice::OffLineInstance().StartRecordVoice(text.XsPhoneticCharacter, text.XsReadType);
    }
    static void End()
    {
        XVoice::Instance().AudioStopAndSendVoice();
        XVoice::OffLineInstance().AudioStopAndSendVoice();
    }
    void Read(Seconds time)
    {
        Begin();
        Play(time);
        End();
        Play(1s);
    }

    // What was recorded, as services get it.
    static std::vector<int16_t> Recorded()
    {
        const Bytes bytes = Utils::ConvertClipToBytes(XVoice::Instance().GetRecordVoiceData());
        std::vector<int16_t> samples(bytes.size() / 2);
        std::memcpy(samples.data(), bytes.data(), bytes.size());
        return samples;
    }

    Own<AudioClip> voice;
    Own<Object> listener = Make<Object>();
    std::string log, sid;
    int logged;
    RecordCharacter text;
    List<Shared<VoiceResultData>> results;
    Bytes file; // of the last recording
};

TEST_F(ReadingTest, TheServiceHearsEverythingOnce)
{
    SpeechService service;
    service.Use();
    XVoice::Instance().XVoiceInit();
    for (int rate : { 60, 10 }) {
        framesPerSecond = rate;
        service.Answer(rate == 60 ? SpeechService::Well : SpeechService::Badly);
        Read(3s);
        const SpeechService::Reading heard = service.Readings().back();
        EXPECT_TRUE(heard.isComplete);
        EXPECT_EQ(heard.samples.size(), 48000u) << rate;
        EXPECT_EQ(heard.samples, Recorded());
        EXPECT_EQ(heard.text, "\uFEFF[word]\r\nI like tomatoes.");
        EXPECT_EQ(heard.category + heard.ent + heard.ise_unite, "read_sentenceen_vip1");
        ASSERT_EQ(results.size(), 1u);
        EXPECT_EQ(results[0]->VoiceData->Sid, sid);
        EXPECT_EQ(results[0]->OriginalStr, "I like tomatoes.");
        EXPECT_EQ(results[0]->TotalScore, rate == 60 ? 90 : 20);
        EXPECT_EQ(BizLangConfig::Instance().GetMatchWord(results[0]->ResultMatchWords, text) != text.LangCharacter,
            rate == 60);
        EXPECT_EQ(file.size(), 44 + 96000u);
    }
    EXPECT_EQ(service.Problems(), "");
    EXPECT_EQ(service.Readings().size(), 2u);

    const SpeechConfig& settings = LessonData::instance().GameConfig.SpeechConfig;
    for (const std::string& secret : { settings.xf_host, settings.xf_app_id, settings.xf_api_key,
             settings.xf_api_secret, std::string("authorization"), ToBase64(file).substr(1000, 40) })
        EXPECT_EQ(log.find(secret), log.npos) << secret;
}

TEST_F(ReadingTest, ASlowConnectionLosesNothing)
{
    SpeechService service;
    service.Use();
    XVoice::Instance().XVoiceInit();
    Begin();
    for (int frame = 0; frame < 10; ++frame)
        Loop::RunFrame(0.1); // without waiting for the connection
    End();
    Play(1s);
    ASSERT_EQ(results.size(), 1u);
    EXPECT_EQ(service.Readings()[0].samples, Recorded());
    EXPECT_EQ(service.Readings()[0].samples.size(), 16000u);
    EXPECT_EQ(service.Problems(), "");
}

TEST_F(ReadingTest, AServiceMayFailInAnyWay)
{
    SpeechService service;
    service.Use();
    XVoice::Instance().XVoiceInit();
    for (auto manner : { SpeechService::Refusing, SpeechService::Closing, SpeechService::Never, SpeechService::Broken,
             SpeechService::Late }) {
        service.Answer(manner);
        Read(1s);
        EXPECT_TRUE(results.empty()) << manner;
        EXPECT_EQ(Recorded().size(), 16000u);
        EXPECT_EQ(Logged("the speech service's result cannot be read"), manner == SpeechService::Broken);
    }
    service.GoOn();
    EXPECT_TRUE(Wait([&] { return !results.empty(); }));

    service.Answer(SpeechService::Late);
    Read(1s);
    service.Answer(SpeechService::Well);
    Begin(); // whoever reads again no longer hears about the last time
    service.GoOn();
    Play(1s);
    EXPECT_TRUE(results.empty());
    XVoice::Instance().AudioStopVoice();
    EXPECT_TRUE(Wait([&] { return service.Readings().back().isClosed; }));
    EXPECT_FALSE(service.Readings().back().isComplete);
    EXPECT_EQ(service.Problems(), "");
}

TEST_F(ReadingTest, WithoutAServiceItIsOnlyRecorded)
{
    SpeechService service;
    XVoice& front = XVoice::Instance();
    service.Use();
    LessonData::instance().GameConfig.SpeechConfig.xf_api_key.clear();
    front.XVoiceInit();
    Read(1s);
    service.Use();
    front.XVoiceInit();
    RemoteConstants::xfVoiceOnOff = false;
    Read(1s);
    service.Use();
    BizLangConfig::Clear();
    LessonData::instance().BusinessLanguage = LessonData::Language::PinYin;
    Read(1s);
    front.ParseResult("{}"); // nobody is told of a result that is none
    EXPECT_TRUE(results.empty());
    EXPECT_TRUE(service.Readings().empty());
    EXPECT_EQ(front.AudioErrorCode(), "0");
    EXPECT_FLOAT_EQ(front.XRecordDuration(), 1);

    Begin();
    Play(0.5s);
    const float level = front.GetMicrophoneVal();
    EXPECT_GT(level, 0.1f);
    EXPECT_EQ(front.GetMicrophoneVal(), 0);
    Play(31s);
    EXPECT_FALSE(Microphone::IsRecording());
    End();
    EXPECT_FLOAT_EQ(front.XRecordDuration(), 30);

    Microphone::Hear(nullptr);
    Read(1s);
    EXPECT_EQ(front.AudioErrorMessage(), "_audioClip is null");
    EXPECT_FALSE(front.GetRecordVoiceData());
    bool isOver = false;
    front.XRecordPlay(On(listener.Get(), [&] { isOver = true; }));
    EXPECT_TRUE(isOver);
}

TEST_F(ReadingTest, TheHostsToolHearsTheSameRecording)
{
    TestHost host;
    SpeechConfig& settings = LessonData::instance().GameConfig.SpeechConfig;
    settings.xs_app_id = "a1b2c3d";
    settings.xs_secret = "SecretOfTheTool";
    XVoice::OffLineResourcePath = "/tool";
    XVoice& tool = XVoice::OffLineInstance();
    tool.XVoiceInit();
    const auto commands = [&] {
        std::vector<std::pair<std::string, std::vector<std::string>>> told;
        for (const TestHost::Question& question : std::exchange(host.asked, {})) {
            if (question.operation != "callStaticNative")
                continue;
            const Json command = Json::parse(question.text);
            told.emplace_back(command["funName"],
                command["args"].is_null() ? std::vector<std::string>()
                                          : command["args"].get<std::vector<std::string>>());
        }
        return told;
    };
    using Strings = std::vector<std::string>;
    auto told = commands();
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told[0].second, (Strings { "a1b2c3d", "SecretOfTheTool", "/tool", "0", "0" }));

    Read(1s); // the tool is not ready
    told = commands();
    ASSERT_EQ(told.size(), 2u);
    EXPECT_EQ(told[0].second, (Strings { "I like tomatoes.", "en.sent.score" }));
    EXPECT_EQ(told[1].second, Strings { "1" });

    tool.OnReady();
    framesPerSecond = 10;
    Read(2s);
    told = commands();
    ASSERT_GT(told.size(), 20u);
    EXPECT_EQ(told.front().first + told.back().first, "startstop");
    Bytes heard;
    for (size_t i = 1; i + 1 < told.size(); ++i) {
        Bytes part;
        EXPECT_TRUE(FromBase64(told[i].second[0], part));
        EXPECT_EQ(told[i].second[1], ToText(part.size()));
        heard.insert(heard.end(), part.begin(), part.end());
    }
    EXPECT_EQ(heard, Utils::ConvertClipToBytes(XVoice::Instance().GetRecordVoiceData()));
    EXPECT_EQ(heard.size(), 64000u);

    tool.ParseResult(R"({"refText":"I like tomatoes.","result":{"overall":81,"details":[{"char":"i","score":80}]}})");
    ASSERT_EQ(results.size(), 1u);
    EXPECT_EQ(results[0]->TotalScore, 81);
    tool.ParseError(R"({"code":41030,"message":"no network"})");
    EXPECT_EQ(tool.AudioErrorCode() + tool.AudioErrorMessage(), "41030no network");
    for (const char* secret : { "a1b2c3d", "SecretOfTheTool" })
        EXPECT_EQ(log.find(secret), log.npos) << secret;
    XVoice::Clear();
}

TEST_F(ReadingTest, AHostMayDoItAll)
{
    TestHost host;
    Templates::Load("Scenes/Speech")->Clone();
    const auto tell = [&](const char* method, const std::string& what) {
        player_send("XunFeiResponse", method, what.c_str());
        Frames();
    };
    tell("SetOntResult", R"({"sid":"ise7"})");
    EXPECT_EQ(sid, "ise7");
    tell("GetVoiceResult", R"({"code":0})");
    ASSERT_EQ(results.size(), 1u);
    EXPECT_FALSE(results[0]->VoiceData);
    tell("SendRecordVoiceBytes", "UklGRg==");
    EXPECT_EQ(file.size(), 4u);
    tell("SaveBinaryFile", "UklGRg==");
    EXPECT_EQ(Files::ReadText(Files::Join(Folders::Data(), "1.mp3")), "RIFF");
    tell("SaveBinaryFile", "*");
    EXPECT_TRUE(Logged("could not be saved"));

    // A recording is played back louder.
    Show("<Node><AudioListener/></Node>");
    SoundManager& sounds = SoundManager::Instance();
    Heard();
    sounds.PlaySound(voice, false);
    Play(1s);
    const double plain = Heard();
    AudioMixerMsg::instance->StrongeAudioClip(voice, 20);
    sounds.StopAllUsedSound();
    sounds.PlaySound(voice, false);
    AudioMixerMsg::instance->StrongeAudioClip(voice, 20);
    Play(1s);
    EXPECT_GT(Heard(), plain * 2);
    AudioMixerMsg::instance->StrongeAudioClip(nullptr, 20);
    EXPECT_TRUE(Logged("找不到需要增强的AudioSource"));
}

}
}
