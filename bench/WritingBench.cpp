#include "Card.h"
#include "Ratio.h"

#include "engine/core/Log.h"
#include "engine/host/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "questions/writing/StrokeJudge.h"

#include <cmath>

namespace QuillbayTemplate {
namespace {

// A long bend with many key points, written slowly.
void JudgingAStroke(benchmark::State& state)
{
    Log::ToTerminal(false);
    Window::Open("bench", false);
    const Ptr<Node> root = Scenes::Create("ui");
    root->Add<Canvas>();
    root->AddChild("background", { 1920, 1080 })->Add<Image>()->plain = true;

    const auto place = [](float part) {
        return Vec2 { 500 + 400 * std::sin(part * 3), 500 + 400 * std::cos(part * 3) };
    };
    StrokeJudge::Lines lines(1);
    for (int i = 0; i <= 30; ++i)
        lines[0].push_back(place(float(i) / 30));
    StrokeJudge judge;
    judge.DoInitStrokeData(StrokeJudge::GetSimpleKeyPoints(lines, 100));
    judge.StartStroke(0);
    for (int i = 0; i <= 300; ++i)
        judge.AddSlipPoint(place(float(i) / 300));
    bool isOk = true;
    const auto judgeStroke = [&] { isOk = judge.CheckResult().isOk && isOk; };
    const auto frame = [] {
        Window::Draw();
        WaitForTheCard();
    };
    const double ratio = Ratio(judgeStroke, frame, 101);
    Scenes::Clear();
    if (!isOk)
        return state.SkipWithError("the stroke was refused");
    Report(state, ratio, 0.1);
}
BENCHMARK_FIGURE(JudgingAStroke);

}
}
