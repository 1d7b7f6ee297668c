#include "questions/race/RunPlayer.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

FIELDS(RunPlayer, GameFigure)

static Shared<TemplateResourcesData> OurLook(int id, RunnerStands where)
{
    static constexpr const char* figures[] { "Figures/Games/rabbit", "Figures/Games/bear", "Figures/Games/frog" };
    constexpr int always = -1;
    const auto look = std::make_shared<TemplateResourcesData>();
    look->ResourcePath = figures[id % std::size(figures)];
    look->SourceType = QuillbayConstant::SourceType::Spine;
    const bool isRacing = where == RunnerStands::OnTrack;
    look->idleAnimationList["0"] = Animations({ isRacing ? "run" : "idle" }, always);
    look->rightAnswerAnimationList["0"] = isRacing
        ? Animations({ "run" }, always)
        : Animations({ "cheer" }, where == RunnerStands::OnPodium ? always : 1);
    look->errorAnswerAnimationList["0"] = isRacing ? Animations({ "stumble" }, 1) : Animations({ "idle" }, always);
    look->overAnimationList["0"] = Animations({ "cheer" }, 3);
    look->endAnimationList["0"] = Animations({ "cheer" }, 1);
    return look;
}

void InitRunner(GameFigure& runner, const List<Shared<TemplateResourcesData>>& described, int place, int id,
    RunnerStands where, Ptr<BaseUI> screen)
{
    const bool isDescribed = size_t(place) < described.size();
    if (isDescribed)
        runner.Init(described[place], screen);
    if (!isDescribed || !runner.CanBeSeen())
        runner.Init(OurLook(id, where), screen);
}

void RunPlayer::MountBonePoint(MountType load)
{
    const Ptr<Node> seat = SeatOn("GD");
    if (load == MountType::Word) {
        const Ptr<Text> words = seat->AddChild("Text", { 300, 60 })->Add<Text>();
        words->SetFontSize(40);
        words->SetText(ShowText);
    } else if (load == MountType::Picture) {
        seat->AddChild("img", { 100, 100 })->Add<Image>()->SetSprite(frontImg);
    }
}

Task<> RunPlayer::RunTo(float x, float speed, CancelToken ct)
{
    const Ptr<Node> runner = &GetNode();
    Tween::KillAll(*runner);
    const float way = std::abs(x - Place());
    co_await MoveXTo(runner, x, Seconds(way / speed))->End(ct);
}

void RunPlayer::PlayRighr()
{
    ++PosIndex;
    PlayRightAni();
}

}
