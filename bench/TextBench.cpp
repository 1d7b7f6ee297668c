#include "Ratio.h"

#include "engine/core/Loop.h"
#include "engine/host/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/SizeFitter.h"
#include "engine/ui/Text.h"

namespace engine {
namespace {

// Two hundred labels in twenty rows, drawn.
class Labels {
public:
    Labels()
    {
        Window::Open("bench", false);
        const Ptr<Node> root = Scenes::Create("ui");
        root->Add<Canvas>();
        root->Add<Column>();
        for (int i = 0; i < 200; ++i) {
            if (i % 10 == 0)
                row = root->AddChild("row", { 1900, 50 });
            row->GetOrAdd<Row>()->SetSpacing(20);
            const Ptr<Node> node = row->AddChild("label");
            label = node->Add<Text>();
            label->SetText(Format("小猫 cat {0}", i));
            label->SetFontSize(28);
            node->Add<SizeFitter>();
        }
        Frames();
    }
    ~Labels()
    {
        Scenes::Clear();
        Frames();
    }
    void Frames(int count = 10)
    {
        while (count-- > 0)
            Loop::RunFrame(1.0 / 60);
    }

    Ptr<Node> row;
    Ptr<Text> label; // the last one
};

void WorkOnAStillScreen(benchmark::State& state)
{
    Labels labels;
    const size_t before = TextLayout::Count() + Layout::Count();
    labels.Frames();
    Report(state, double(TextLayout::Count() + Layout::Count() - before), 0);
}
BENCHMARK_FIGURE(WorkOnAStillScreen);

void TextsShapedForOneChange(benchmark::State& state)
{
    Labels labels;
    const size_t before = TextLayout::Count();
    labels.label->SetText("小狗 dog, with more words");
    labels.Frames();
    Report(state, double(TextLayout::Count() - before), 1);
}
BENCHMARK_FIGURE(TextsShapedForOneChange);

// The only one on the screen, as a word that pops up: it is drawn for several sizes on the way.
void AGrowingLabel(benchmark::State& state)
{
    Window::Open("bench", false);
    const Ptr<Node> root = Scenes::Create("ui");
    root->Add<Canvas>();
    const Ptr<Node> node = root->AddChild("label", { 400, 100 });
    node->Add<Text>()->SetText("小猫");
    const auto show = [&](bool grows) {
        for (int i = 1; i <= 30; ++i) {
            node->SetScale(grows ? float(i) / 30 : 1);
            node->SetLocalPosition({ float(i), 0 }); // a frame like the last one would not be drawn
            Loop::RunFrame(1.0 / 60);
        }
    };
    const double ratio = Ratio([&] { show(true); }, [&] { show(false); });
    Scenes::Clear();
    Report(state, ratio, 3);
}
BENCHMARK_FIGURE(AGrowingLabel);

}
}
