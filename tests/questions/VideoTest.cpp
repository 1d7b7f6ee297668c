#include "engine/sound/Microphone.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "foundation/UIName.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/video/Film.h"
#include "questions/video/FlashCtrl.h"
#include "questions/video/NewVideoUI.h"
#include "questions/video/VideoChoices.h"
#include "screens/stack/UIBaseManager.h"
#include "speech/SpeechService.h"
#include "speech/XVoice.h"

#include <cmath>

namespace QuillbayTemplate {
namespace {

class VideoTest : public LessonTest {
protected:
    VideoTest() { framesPerSecond = 10; }

    static std::string Question(const char* panel, const char* logic, const std::string& more = {})
    {
        return Format(R"({"Data": {"DataClassName": "DataLinesSelect", "LogicClassName": "{1}", "PrefabName": "{0}",
            "QType": "1", "PanelType": "4", "Question": "谁在船上？", "ConfigAnswer": "小鸡", "OptionDataList":
            [{"Option": "小猫", "PicName": "cat"}, {"Option": "小鸡", "PicName": "chick"},
            {"Option": "小鸡", "PicName": "chick"}]{2}}})",
            panel, logic, more);
    }
    static std::string Choice(const std::string& more = {})
    {
        return Question("NewVideoUISingleSelect", "VideoSingleSelectLogic", more);
    }
    static std::string Video(const std::string& questions, const std::string& times, const std::string& url = "boat")
    {
        return Format(R"({"Data": {"DataClassName": "DataVideo", "LogicClassName": "NewVideoLogic",
            "PrefabName": "VideoPrefab/NewVideoUI", "VideoUrl": "{2}", "TimesToOpen": [{1}], "QuestionList": [{0}]}})",
            questions, times, url);
    }
    void Open(const std::string& entries)
    {
        OpenStage();
        Start(Format(R"({"WorkList": [{0}]})", entries));
        Frames();
        screen = Top().As<NewVideoUI>();
    }
    // The next panel opens; then there was time to read it.
    Ptr<VideoPanel> Panel()
    {
        EXPECT_TRUE(PlayUntil([this] { return screen->GetNowShowUI() != screen; }, 30s));
        return screen->GetNowShowUI().As<VideoPanel>();
    }
    void Read()
    {
        EXPECT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    }
    double Position() const { return screen->Film->ImagePlayer->Position(); }
    double Length() const { return screen->Film->ImagePlayer->Length(); }
    bool IsOver() const { return IsOpen(UIName::GameOverUI); }
    int Stars() // that come now
    {
        EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::StarPanel); }));
        Play(0.85s); // all are there, and none has begun to fade
        int stars = 0;
        for (const char* name : { "Left", "Middle", "Right" })
            stars += Top()->GetNode().Find(name)->Find("Star")->IsShown();
        EXPECT_TRUE(PlayUntil([this] { return !IsOpen(UIName::StarPanel); }));
        return stars;
    }

    static constexpr Vec2 tablet { 1440, 1080 };
    Ptr<NewVideoUI> screen;
};

TEST_F(VideoTest, AFilmIsHeldForItsQuestions)
{
    TestServer server;
    ReportTo(server);
    Open(Video(Choice() + "," + Choice(R"(, "PanelType": "1")") + "," + Choice(), "1, 2, 99"));
    ASSERT_TRUE(screen);
    struct {
        double place;
        int tapped, stars, revealed;
    } const stops[] = { { 1, 2, 3, 1 }, { 2, 0, 1, 3 }, { 0, -1, 0, 3 } }; // the last one is asked at the end
    for (const auto& [place, tapped, stars, revealed] : stops) {
        const Ptr<VideoPanel> panel = Panel();
        const double opened = Clock::Time(), held = place ? place : Length();
        EXPECT_EQ(Position(), held);
        const auto options = panel->GetNode().AllBelow<NewVideoSingleItemCtrl>();
        ASSERT_EQ(options.size(), 3u);
        Play(0.5s);
        Tap(options[0]->GetNode());
        Play(2s);
        EXPECT_FALSE(panel->ThisQIsOver || screen->Slider->GetNode().IsShown()) << "there is time to read first";
        Read();
        Play(1s);
        Picture(Format("video-choice-{0}", stars), stars ? Screen::reference : tablet);
        if (tapped >= 0)
            Tap(options[size_t(tapped)]->GetNode());
        EXPECT_EQ(Stars(), stars);
        Picture(Format("video-choice-{0}-answered", stars));
        const auto isRevealed = [](const Ptr<NewVideoSingleItemCtrl>& option) {
            return option->CorrectImage->GetNode().IsShown() || option->ErrorImage->IsShown();
        };
        EXPECT_EQ(std::count_if(options.begin(), options.end(), isRevealed), revealed);
        EXPECT_FALSE(options[2]->ErrorImage->IsShown()) << "it looks like the right one";
        EXPECT_TRUE(PlayUntil([&] { return !panel || !panel->GetNode().IsShown(); }));
        EXPECT_GT(Clock::Time() - opened, 13.9) << "each has its whole time";
    }
    Play(0.1s);
    EXPECT_TRUE(IsOver()) << "the lesson goes on at once";
    Play(1s);
    std::string homework;
    for (const TestServer::Request& request : server.Requests()) {
        if (request.body.find("\"commitContent\"") == std::string::npos)
            continue;
        for (const char* fact : { "commitContent", "isRight" })
            homework += Split(Split(request.body, Format("\"{0}\":\"", fact))[1], "\"")[0] + " ";
    }
    EXPECT_EQ(homework, "小鸡 1 小猫 0 ");
}

TEST_F(VideoTest, APlaceInTheFilmIsTapped)
{
    const std::string hint = Question("NewVideoUIHint", "VideoHintLogic");
    Open(Video(hint + "," + hint, "1"));
    for (const int stars : { 3, 0 }) {
        const Ptr<NewVideoUIHint> panel = Panel().As<NewVideoUIHint>();
        Play(0.5s);
        Tap(panel->HintColliderBtn->GetNode());
        EXPECT_FALSE(panel->CorrectImage->GetNode().IsShown()) << "too early";
        Read();
        if (stars)
            Answer(true);
        EXPECT_EQ(Stars(), stars);
        EXPECT_TRUE(panel->CorrectImage->GetNode().IsShown());
        Picture(Format("video-hint-{0}", stars), stars ? Screen::reference : tablet);
        EXPECT_TRUE(PlayUntil([&] { return !panel || !panel->GetNode().IsShown(); }));
    }
    EXPECT_TRUE(PlayUntil([this] { return IsOver(); }));
}

TEST_F(VideoTest, NobodyIsHeldByWhatIsMissing)
{
    const std::string strange = Question("Nobody", "VideoHintLogic");
    const std::string empty
        = R"({"Data": {"DataClassName": "DataSingleSelect", "LogicClassName": "VideoSingleSelectLogic",
        "PrefabName": "NewVideoUISingleSelect", "PanelType": "4"}})";
    Open(Video(strange + "," + empty + R"(, {}, )" + Choice(), "1, 1, 1, 2"));
    Panel();
    EXPECT_EQ(Position(), 2);
    EXPECT_TRUE(Logged("question 1 of a film is left out: there is no panel for it"));
    EXPECT_TRUE(Logged("question 2 of a film is left out: none of the options is right"));
    EXPECT_TRUE(Logged("question 3 of a film is left out: "));
    EXPECT_TRUE(Logged("an entry without data"));

    Open(Video(Choice(), "1", "../secret"));
    Panel();
    Play(0.5s);
    Picture("video-missing");
    EXPECT_FALSE(screen->Film->CanBeSeen()) << "it is asked over the background";
    EXPECT_TRUE(Logged("there is no film \"../secret\""));

    Open(Question("VideoPrefab/NewVideoUI", "NewVideoLogic") + "," + Video("", "", "nowhere") + "," + Video("", ""));
    EXPECT_TRUE(Logged("NewVideoUI cannot open: there is no film in it"));
    EXPECT_TRUE(Logged("there is no film \"nowhere\""));
    EXPECT_TRUE(PlayUntil([] { return LogicMng::Instance()->NowIndex() == 2; })) << "it is passed over";
    EXPECT_FALSE(PlayUntil([this] { return IsOver(); }, 19s));
    EXPECT_TRUE(PlayUntil([this] { return IsOver(); }, 3s)) << "without questions it goes on at its end";
}

TEST_F(VideoTest, AFilmMayComeFromAnAddress)
{
    TestServer server;
    const std::string film(AsText(*Files::Read(Folders::Assets() + "/Video/boat.mp4")));
    server.Answer("/boat.mp4", { .body = film });
    server.Answer("/page.mp4", { .body = "<html>Log in first</html>" });
    for (int i = 0; i < 2; ++i) {
        Open(Video(Choice(), "1", server.Url("/boat.mp4")));
        Panel();
        EXPECT_EQ(Position(), 1);
    }
    EXPECT_EQ(server.Requests().size(), 1u) << "it is kept";
    Open(Video(Choice(), "1", server.Url("/page.mp4")));
    Panel();
    EXPECT_TRUE(Logged("does not come: a web page came"));
}

// ---- The older layout

TEST_F(VideoTest, QuestionsOfTheOlderLayoutHaveTheirOwnScreens)
{
    const std::string ordinary = Question("SimplePrefab/SinglePictureUI", "SingleLogic");
    const std::string broken = Question("SimplePrefab/Nobody", "SingleLogic");
    const std::string video
        = Replace(Video(ordinary + "," + broken + "," + ordinary, "1, 2, 3"), "NewVideoLogic", "VideoLogic");
    Open(video + "," + video + "," + Replace(Video("", ""), "NewVideoLogic", "VideoLogic"));
    const auto FilmNow = [] { return Scenes::Find<Film>()->ImagePlayer; };
    for (int entry = 0; entry < 2; ++entry) {
        for (const double place : { 1, 3 }) {
            Read();
            EXPECT_EQ(FilmNow()->Position(), place);
            Play(1s);
            Picture(Format("video-older-{0}", place));
            Answer(true);
        }
        EXPECT_TRUE(Logged("there is no screen SimplePrefab/Nobody"));
        EXPECT_TRUE(PlayUntil([entry] { return LogicMng::Instance()->NowIndex() == entry + 1; }));
    }
    Play(10s);
    Picture("video-older");
    EXPECT_TRUE(PlayUntil([this] { return IsOver(); }));
    Play(1s);
    EXPECT_FALSE(Scenes::Find<Film>()) << "nothing is left of it";
}

// ---- Reading aloud

class VideoReadingTest : public VideoTest {
protected:
    VideoReadingTest()
    {
        service.Use();
        XVoice::Instance().XVoiceInit();
    }
    SpeechService service;
};

TEST_F(VideoReadingTest, APupilReadsToTheFilm)
{
    struct {
        SpeechService::Manner manner;
        bool speaks, stops;
        int stars;
    } const cases[] = {
        { SpeechService::Well, true, true, 3 },
        { SpeechService::Badly, true, false, 1 },
        { SpeechService::Never, true, true, 1 },
        { SpeechService::Never, false, false, 0 },
        { SpeechService::Well, false, false, 0 },
        { SpeechService::Badly, false, false, 0 },
    };
    const Own<AudioClip> voice = Make<AudioClip>("voice", 32000, 1, 16000), silence = Make<AudioClip>("", 10, 1, 16000);
    std::vector<float> samples(32000);
    for (size_t i = 0; i < samples.size(); ++i)
        samples[i] = 0.8f * float(std::sin(double(i) * 0.07));
    voice->SetSamples(samples);
    for (const auto& [manner, speaks, stops, stars] : cases) {
        service.Answer(manner);
        Microphone::Hear(speaks ? voice : silence);
        Open(Video(Question("NewVideoUIReadFollow", "VideoReadFollowLogic", R"(, "ContentType": 1)"), "1"));
        Panel();
        Read();
        Play(4s);
        Picture(Format("video-reading-{0}", stars), stars ? Screen::reference : tablet);
        if (stops)
            Answer(true);
        EXPECT_EQ(Stars(), stars);
        EXPECT_TRUE(PlayUntil([this] { return IsOver(); }));
    }
    EXPECT_EQ(service.Problems(), "");
}

TEST_F(VideoTest, AMaskGrowsAndShrinks)
{
    const Ptr<Node> root
        = Show("<Node name='flash'><FlashCtrl MaskImage='mask' Time='1'/><Node name='mask'><Image/></Node></Node>");
    const Ptr<Node> mask = root->Find("mask");
    const Task<> in = FlashCtrl::Instance->PlayInAni();
    EXPECT_EQ(mask->Scale().x, 0);
    Play(1.1s);
    EXPECT_TRUE(in.IsDone());
    EXPECT_EQ(mask->Scale().x, 1);
    const Task<> out = FlashCtrl::Instance->PlayOutAni();
    Play(0.5s);
    EXPECT_FALSE(out.IsDone());
    root->Destroy();
    Frames(2);
}

}
}
