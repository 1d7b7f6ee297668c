#include "engine/ui/Button.h"
#include "pupil/Pupil.h"
#include "questions/fun/FunDrawImageUI.h"
#include "questions/fun/FunPicBookUI.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/FunSingPanel.h"
#include "questions/fun/FunSpineItem.h"
#include "questions/fun/QwItemBase.h"

namespace QuillbayTemplate {

// Colouring, singing, picture books. A child that does not know what to do touches the first thing only.

static Task<> ColourIn(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<FunDrawImageUI> page = screen.As<FunDrawImageUI>();
    const List<Ptr<FunDrawImageColorItem>> colours = page->GetNode().AllBelow<FunDrawImageColorItem>();
    const List<Ptr<QwItemBase>> regions = page->Scene()->ItemList;
    for (size_t i = 0; i < regions.size(); ++i) {
        co_await pupil->Tap(&colours[(i / 2 + 4) % colours.size()]->GetNode());
        co_await pupil->Tap(&regions[i]->GetNode());
        if (!rightly)
            co_return;
    }
    co_await pupil->Tap(&page->ScreenShutBtn->GetNode());
}
static const Pupil::Learns colouring(FunDrawImageUI::ThisClass(), &ColourIn);

// Songs and books go on by themselves, once those in them have been tapped.
static Task<> TapWhoIsThere(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Shared<DataSimple> question = screen->SimpleData;
    for (const Ptr<FunSpineItem> one : screen->GetNode().AllBelow<FunSpineItem>()) {
        if (one)
            co_await pupil->Tap(&one->GetNode());
        if (!rightly)
            co_return;
    }
    co_await Until([screen, question] { return !screen || screen->ThisQIsOver || screen->SimpleData != question; });
}
static const Pupil::Learns singing(FunSingPanel::ThisClass(), &TapWhoIsThere);
static const Pupil::Learns lookingOn(FunPicBookUI::ThisClass(), &TapWhoIsThere);

}
