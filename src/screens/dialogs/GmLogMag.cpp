/*
 * Collects log lines and shows them as rows while the panel is visible. The listener runs on the
 * thread that logs and posts each line to the loop, where HandleLog stores it and adds its row. A
 * hidden panel only stores; InitStackPanel builds the rows anew once it is shown. Enabling,
 * disabling and the pause button all go through Receive.
 */
#include "screens/dialogs/GmLogMag.h"

#include "engine/core/Loop.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(GmLogMag, Component, parent, item, ClearBtn, HideBtns, PauseBtn)
FIELDS(TestClick, Component, _clickNum, TextButton, &TestClick::TestButtonClick)

// What showing a line has to say must not make further lines.
static thread_local bool isShowing = false;
// The flag belongs to one thread, so lines that others log meanwhile still come in.
struct Showing {
    Showing() { isShowing = true; }
    ~Showing() { isShowing = false; }
};

void GmLogMag::WhenStarted()
{
    ClearBtn->click.Set(Bind(this, &GmLogMag::Clear));
    HideBtns->click.Set(Bind(this, &GmLogMag::ToggleShown));
    PauseBtn->click.Set(Bind(this, &GmLogMag::TogglePause));
}

void GmLogMag::Clear()
{
    LogdataList.clear();
    InitStackPanel();
}

void GmLogMag::ToggleShown()
{
    const Ptr<Node> panel = parent->Parent();
    panel->SetShown(!panel->IsShown());
    // Makes up for the lines that came while the panel was hidden; if it has just been hidden,
    // this does nothing.
    InitStackPanel();
}

void GmLogMag::Receive(bool on)
{
    IsReceived = on;
    if (on) {
        // Lines come from any thread, and in the middle of anything.
        listener = Log::Listen(
            [self = Ptr<GmLogMag>(this)](const std::string& text, const Log::Callers& callers, LogLevel level) {
                if (isShowing)
                    return;
                // Text and caller names are copied, since the references needn't last beyond this
                // call.
                Loop::Post([self, line = LogData { text, callers.Names(), level }] {
                    // The component may be gone before the loop gets to the line.
                    if (self)
                        self->HandleLog(line);
                });
            });
    } else {
        // Lines that were posted before this still arrive.
        Log::StopListening(listener);
    }
    if (PauseBtn)
        PauseBtn->GetNode().GetBelow<Text>()->SetText(on ? "Receiveing" : "NoReceive");
}

void GmLogMag::HandleLog(LogData line)
{
    LogdataList.push_back(std::move(line));
    if (parent->Parent()->IsShown())
        AddRow(LogdataList.back());
}

void TestClick::TestButtonClick() { QuillDebug::Log("TestButtonClick========="); }

void GmLogMag::InitStackPanel()
{
    if (!parent->Parent()->IsShown())
        return;
    // The list holds the old lines too, so rows that stayed would show them twice.
    parent->DestroyChildren();
    for (const LogData& line : LogdataList)
        AddRow(line);
}

void GmLogMag::AddRow(const LogData& line)
{
    const Showing showing;
    const Ptr<Node> row = item->Clone(parent.Get());
    row->SetShown(true);
    row->SetScale(1);
    const Ptr<Text> text = row->GetBelow<Text>();
    text->SetText(line.LogMsg + "\n" + line.StackTrance);
    // Other levels keep the colour of the template row.
    if (line.Type == LogLevel::Information)
        text->colour = { 0, 0, 0, 1 };
    else if (line.Type == LogLevel::Error)
        text->colour = { 1, 0, 0, 1 };
}

}
