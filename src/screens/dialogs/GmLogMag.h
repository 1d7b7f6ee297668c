#pragma once
#include "engine/core/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

using namespace engine;

// The log as a list on the screen, for whoever looks for a fault on a device. A template places it.
class GmLogMag : public Component {
    HAS_FIELDS
public:
    struct LogData {
        std::string LogMsg, StackTrance;
        LogLevel Type;
    };

    Ptr<Node> parent; // of the rows; its own parent is the panel that can be hidden
    Ptr<Node> item; // a row, with a text
    Ptr<Button> ClearBtn, HideBtns, PauseBtn;

    void WhenEnabled() override { Receive(true); }
    void WhenDisabled() override { Receive(false); }
    void WhenStarted() override;

private:
    void Clear();
    void ToggleShown();
    void TogglePause() { Receive(!IsReceived); }

    void Receive(bool on);
    void HandleLog(LogData line);
    void InitStackPanel();
    void AddRow(const LogData& line);

    List<LogData> LogdataList;
    bool IsReceived = false;
    int listener = 0;
};

// Tells in the log that its button works.
class TestClick : public Component {
    HAS_FIELDS
public:
    int _clickNum = 0;
    Ptr<Text> TextButton;

    void TestButtonClick();
};

}
