#include "questions/race/RunPlayer.h"

#include "engine/motion/Tween.h"

namespace QuillbayTemplate {

FIELDS(RunPlayer, GameFigure)

static SpineAniLists Once(const char* animation, int times)
{
    const auto entry = std::make_shared<SpineAniData>();
    entry->AniName = animation;
    entry->LoopTime = times;
    SpineAniLists lists;
    lists["0"] = { entry };
    return lists;
}

static Shared<TemplateResourcesData> OurLook(int id, RunnerStands where)
{
    static constexpr const char* figures[] { "Figures/Games/rabbit", "Figures/Games/bear", "Figures/Games/frog" };
    constexpr int always = -1;
    const auto look = std::make_shared<TemplateResourcesData>();
    look->ResourcePath = figures[id % std::size(figures)];
    look->SourceType = QuillbayConstant::SourceType::Spine;
    const bool isRacing = where == RunnerStands::OnTrack;
    look->idleAnimationList = Once(isRacing ? "run" : "idle", always);
    look->rightAnswerAnimationList
        = isRacing ? Once("run", always) : Once("cheer", where == RunnerStands::OnPodium ? always : 2);
    look->errorAnswerAnimationList = isRacing ? Once("stumble", 1) : Once("idle", always);
    look->overAnimationList = Once("cheer", 3);
    look->endAnimationList = Once("cheer", 1);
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
