#include "Lesson.h"

#include "app/SoundManager.h"
#include "engine/core/Random.h"
#include "engine/ui/Button.h"
#include "foundation/ui/UIName.h"
#include "question/LogicMng.h"
#include "question/QSimpleBaseUI.h"

namespace QuillbayTemplate {
namespace {

class FirstLessonTest : public LessonTest {
protected:
    // Answers the question on stage, wrongly as often as told before it is right; then its word, and the stars.
    std::string PlayQuestion(int wrongAnswers = 0)
    {
        while (wrongAnswers-- > 0) {
            Answer(false);
            Play(1s);
        }
        EXPECT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
        const std::string word = Pupil::Question()->SimpleData->ConfigAnswer;
        Answer(true);
        EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::StarPanel); }));
        Play(1s);
        int stars = 0;
        for (const char* place : { "Left/Star", "Middle/Star", "Right/Star" })
            stars += Top()->GetNode().Find(place)->IsVisible();
        EXPECT_TRUE(PlayUntil([this] { return !IsOpen(UIName::StarPanel); }));
        return word + " " + ToText(stars);
    }
    bool IsOver() const { return IsOpen(UIName::GameOverUI); }
};

TEST_F(FirstLessonTest, AllRight)
{
    Start();
    std::vector<std::string> played;
    while (played.size() < 8)
        played.push_back(PlayQuestion());
    EXPECT_EQ(Join(played, ", "), "苹果 3, 小猫 3, 香蕉 3, 汽车 3, dog 3, banana 3, fish 3, 太阳 3");
    EXPECT_TRUE(PlayUntil([this] { return IsOver(); }));
}

TEST_F(FirstLessonTest, LooksRight)
{
    framesPerSecond = 10; // each one is drawn
    for (const auto& [size, name] : { std::pair(Vec2(1920, 1080), "wide"), std::pair(Vec2(1024, 768), "tablet") }) {
        Screen::SetSize(size);
        const auto Look = [&, name = std::string(name)](const char* what) { Picture("lesson-" + name + "-" + what); };
        Start();
        PlayUntil([] { return bool(Pupil::Question()); });
        Look("asks");
        Answer(false);
        Play(0.2s);
        Look("wrong");
        Answer(true);
        Play(0.2s);
        Look("right");
        PlayUntil([this] { return IsOpen(UIName::StarPanel); });
        Play(0.7s);
        Look("stars");
        PlayUntil([this] { return !IsOpen(UIName::StarPanel); });
        LogicMng::Instance()->InitGameStartIndex(4);
        PlayUntil([] { return bool(Pupil::Question()); });
        Play(1s);
        Look("english");
        Answer(true);
        PlayUntil([] { return Pupil::Question() && Pupil::Question()->SimpleData->ConfigAnswer == "banana"; });
        LogicMng::Instance()->InitGameStartIndex(6);
        Answer(true);
        PlayUntil([] { return bool(Pupil::Question()); });
        Play(1s);
        Look("read");
        Answer(true);
        PlayUntil([this] { return IsOver(); });
        Play(1s);
        Look("over");
        UIHelp::Close(Top());
    }
}

}
}
