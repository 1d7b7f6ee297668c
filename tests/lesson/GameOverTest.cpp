#include "engine/ui/Image.h"
#include "foundation/UIName.h"
#include "launch/LessonData.h"
#include "lesson/GameOverTipUI.h"
#include "lessons/Lesson.h"

namespace QuillbayTemplate {
namespace {

class GameOverTest : public LessonTest { };

TEST_F(GameOverTest, AGameShowsItsScoreAndAsksWhatComesNext)
{
    std::string chosen;
    const auto game = std::make_shared<OverPanel>();
    game->ScoreNum = "128";
    game->RestartAction = On(pupil.Get(), [&] { chosen += "again "; });
    game->GoNextAction = On(pupil.Get(), [&] { chosen += "on "; });
    const auto Open = [&] { UIHelp::OpenCommonUI(std::make_shared<OpenNewGameOverParams>(UIName::GameOverTip, game)); };
    Open();
    Frames();
    Picture("game-over-tip");
    Picture("game-over-tip-tablet", { 1440, 1080 });
    Tap("ui/shown/GameOverTip/Panel/PlayAgain");
    EXPECT_EQ(chosen, "again ");
    EXPECT_FALSE(Top());

    game->IsHorizontal = false;
    game->LeftPanel = "Nowhere/again";
    game->RightPanel = "Common/star";
    Open();
    EXPECT_TRUE(Logged("Nowhere/again"));
    EXPECT_EQ(At("ui/shown/GameOverTip/Panel").Rotation(), Vec3(0, 0, 90));
    EXPECT_EQ(At("ui/shown/GameOverTip/Panel/PlayAgain/Face").Get<Image>()->GetSprite()->name, "againFace");
    EXPECT_EQ(At("ui/shown/GameOverTip/Panel/Continue/Face").Size(), Vec2(240, 240)) << "as large as its picture";
    EXPECT_TRUE(At("ui/shown/GameOverTip/Panel/PlayAgain/Foot").IsVisible());
    EXPECT_FALSE(At("ui/shown/GameOverTip/Panel/Continue/Foot").IsVisible()) << "its own picture has no foot";
    Tap("ui/shown/GameOverTip/Panel/Continue");
    EXPECT_EQ(chosen, "again on ");
}

TEST_F(GameOverTest, TheLessonEndsInItsOwnLanguage)
{
    using Language = QuillbayConstant::BusinessLanguage;
    Start();
    for (const Language language : { Language::Chinese, Language::English, Language::PinYin }) {
        const bool isEnglish = language == Language::English;
        LessonData::instance().BusinessLanguage = language;
        UIHelp::OpenCommonUI(std::make_shared<OpenGameOverParams>("CommonPrefab/CommonGameOverUI", "bg_0"));
        EXPECT_EQ(At("ui/shown/CommonGameOverUI/English").IsVisible(), isEnglish);
        EXPECT_EQ(At("ui/shown/CommonGameOverUI/Chinese").IsVisible(), !isEnglish);
        Play(1s);
        Picture("game-over-" + ToText(language));
        Tap(isEnglish ? "ui/shown/CommonGameOverUI/English/Replay" : "ui/shown/CommonGameOverUI/Chinese/Replay");
        EXPECT_FALSE(IsOpen("CommonPrefab/CommonGameOverUI"));
    }
}

}
}
