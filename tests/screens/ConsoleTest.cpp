/*
 * Checks the log console on the screen, from the lines logged to the rows shown. The test builds a
 * small scene around GmLogMag, logs through QuillDebug and Log, taps the three buttons and reads
 * the list back as one short text through Rows.
 */
#include "Harness.h"
#include "engine/ui/Text.h"
#include "launch/QuillDebug.h"
#include "screens/dialogs/GmLogMag.h"

#include <thread>

namespace QuillbayTemplate {
namespace {

struct ConsoleTest : PlayerTest {
    // The rows, each with the first letter of its colour.
    std::string Rows()
    {
        // Lines reach the list with the frames, so reading at once could miss the newest.
        Frames(2);
        std::string rows;
        for (const Own<Node>& row : At("Console/Panel/List").Children()) {
            const Ptr<Text> text = row->GetBelow<Text>();
            // Red and black are told apart exactly; any other colour counts as "g:".
            rows += text->colour == Colour { 1, 0, 0, 1 } ? "r:" : text->colour == Colour { 0, 0, 0, 1 } ? "b:" : "g:";
            // Keeps the first line of a row. Without a line break find gives npos, and substr then
            // takes the whole text.
            rows += text->GetText().substr(0, text->GetText().find('\n')) + " ";
        }
        return rows;
    }
};

TEST_F(ConsoleTest, ShowsTheLogWhileItMay)
{
    Show(R"(<Node name="Console" size="1920, 1080"><Canvas/>
        <GmLogMag parent="Panel/List" item="Row" ClearBtn="Clear" HideBtns="Hide" PauseBtn="Pause"/>
        <Node name="Panel" size="1800, 800"><Node name="List" size="1800, 800"><Column/></Node></Node>
        <Node name="Row" shown="false" size="1800, 60"><Text colour="#00FF00"/></Node>
        <Node name="Clear" anchors="bottom left" pivot="0, 0" size="200, 100"><Image plain="true"/><Button/></Node>
        <Node name="Hide" anchors="bottom" pivot="0.5, 0" size="200, 100"><Image plain="true"/><Button/></Node>
        <Node name="Pause" anchors="bottom right" pivot="1, 0" size="200, 100"><Image plain="true"/><Button/><Text/></Node>
    </Node>)");
    QuillDebug::Log("one");
    std::thread([] { Log::Warning("two"); }).join();
    Frames(); // lines of other threads wait for one
    QuillDebug::LogError("three");
    EXPECT_TRUE(Logged("three"));
    EXPECT_EQ(Rows(), "b:one g:two r:three ");

    Tap("Console/Hide");
    QuillDebug::Log("four");
    EXPECT_EQ(Rows(), "b:one g:two r:three "); // collected, not shown
    Tap("Console/Hide");
    EXPECT_EQ(Rows(), "b:one g:two r:three b:four ");

    Tap("Console/Pause");
    EXPECT_EQ(At("Console/Pause").Get<Text>()->GetText(), "NoReceive");
    QuillDebug::Log("five");
    Tap("Console/Pause");
    Tap("Console/Clear");
    // This line shows only if the second tap on Pause has resumed the log, and it stands alone
    // only if Clear has emptied the list.
    QuillDebug::Log("six");
    EXPECT_EQ(Rows(), "b:six ");
}

}
}
