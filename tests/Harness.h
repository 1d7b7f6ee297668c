#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/Task.h"
#include "engine/graphics/Screen.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace engine {

// The player without display, sound card or waiting. A test that leaves an object behind, or an error in the log that
// it did not expect, fails.
class PlayerTest : public testing::Test {
protected:
    PlayerTest();
    ~PlayerTest() override;

    // Lets time pass, frame by frame; stands still while a request or a decoder owes an answer.
    void Play(Seconds time);
    void Frames(int count = 1);
    // Runs on real time until the condition holds; false when it takes too long.
    bool Wait(const std::function<bool()>& condition, Seconds atMost = 10s);

    // "Screen/Head/Sound" through the roots of the scene; fails the test when absent.
    Node& At(std::string_view path);
    // A template from its text, in the scene.
    Ptr<Node> Show(std::string_view xml);

    // The clips that play now, and the loudness since the last call: 0 is silence, 1 as loud as it can be.
    std::vector<std::string> Playing() const;
    double Heard();

    // Through the real touch path: a tap on a covered button hits what covers it. Each lets a few frames pass.
    void Tap(const Node& node);
    void Tap(std::string_view path) { Tap(At(path)); }
    void Drag(const Node& node, const Node& to) { Drag(PixelOf(node), PixelOf(to)); }
    void Drag(const Node& node, Vec2 by) { Drag(PixelOf(node), PixelOf(node) + by * Screen::Scale()); }
    void Drag(Vec2 from, Vec2 to); // in pixels
    static Vec2 PixelOf(const Node& node); // its middle

    // The frame as it is now; a test that looks at none runs without a window. With a name it is also saved, for eyes:
    // build/test/pictures/NAME.png.
    Pixels Picture(const std::string& name = {});
    // The same on a screen of another size; no time passes.
    Pixels Picture(const std::string& name, Vec2 screen);

    // One line of the log, at error level or worse, with this in it: expected, so it is taken out.
    bool Logged(std::string_view part);
    // A file that is there only for this test; Resources finds it by its name.
    void WriteFile(const std::string& path, std::string_view content);
    const std::filesystem::path& Folder() const { return folder; }
    // A text of tests/data/lessons, which has a lesson of every kind.
    static std::string Lesson(const std::string& name);

    int framesPerSecond = 60;

private:
    const Loop::Home home;
    std::filesystem::path folder;
    std::vector<std::string> problems;
    size_t objectsBefore;
    int listener;
};

}
