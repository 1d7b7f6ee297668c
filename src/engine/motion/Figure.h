#pragma once
#include "engine/core/Task.h"
#include "engine/graphics/Sprite.h"
#include "engine/motion/Ease.h"
#include "engine/ui/Graphic.h"

namespace engine {

// A figure is a tree of bones with pictures on them and named animations, written as JSON (FIGURE.figure.json):
//
//     { "bones": [{ "name": "body", "y": 120 }, { "name": "head", "parent": "body", "y": 90 }],
//       "slots": [{ "name": "face", "bone": "head", "picture": "panda/face" }],
//       "animations": { "idle": { "length": 2, "bones": { "head": { "rotation": "(0, -3), (1, 3), (2, -3)" } } } } }
//
// Animated values are added to those of the bone, scales are multiplied; times are in seconds, angles in degrees.
//
// One that is like another, but for some pictures and bones, says only these:
//
//     { "like": "panda/panda", "instead": { "panda/face": "panda/gladFace" }, "bones": [{ "name": "head", "y": 70 }] }
struct FigureBone : Record {
    HAS_FIELDS
    std::string name, parent;
    float x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1;
    bool upright = false; // however its parent turns
};
struct FigureSlot : Record { // in drawing order
    HAS_FIELDS
    std::string name, bone, picture; // no picture: nothing is drawn until an animation gives one
    float x = 0, y = 0, rotation = 0, width = 0, height = 0; // no size: the picture's own
    Colour colour;
};
struct BoneMotion : Record {
    HAS_FIELDS
    Curve x, y, rotation, scaleX, scaleY;
};
struct PictureChange : Record {
    HAS_FIELDS
    float time = 0;
    std::string picture;
};
struct SlotMotion : Record {
    HAS_FIELDS
    Curve alpha;
    List<PictureChange> pictures;
};
struct FigureHappening : Record {
    HAS_FIELDS
    float time = 0;
    std::string name;
};
struct FigureAnimation : Record {
    HAS_FIELDS
    float length = 0;
    Map<std::string, BoneMotion> bones;
    Map<std::string, SlotMotion> slots;
    List<FigureHappening> events;
};

class FigureData final : public Asset {
    HAS_FIELDS
public:
    List<FigureBone> bones; // parents first
    List<FigureSlot> slots;
    Map<std::string, FigureAnimation> animations;
    std::string like; // the path of another figure, which this one takes after
    Map<std::string, std::string> instead; // by that figure's pictures: those that take their place

    void TakeAfter(const FigureData& other);
    int BoneIndex(std::string_view bone) const; // -1: none
    Ptr<Sprite> Picture(const std::string& picture) const;

private:
    mutable std::unordered_map<std::string, Ptr<Sprite>> pictures; // found once: each frame asks for them
};

// One animation that plays, or has played.
struct FigureEntry {
    std::string name; // empty: the figure stands as it was drawn
    bool loops = false;
    double time = 0;
    bool over = false; // a single run that holds its last pose
};

class Figure final : public Graphic {
    HAS_FIELDS
public:
    Ptr<FigureData> data;
    std::string animation; // plays from the start
    bool loops = true;
    float timeScale = 1; // 0 freezes it
    Event<Shared<FigureEntry>> completed; // at the end of a single run, and of every loop
    Event<std::string> happened; // what an animation calls out

    bool Has(const std::string& name) const { return data && data->animations.Contains(name); }
    double Duration(const std::string& name) const; // in seconds, 0 when it is missing

    // Replaces what plays, which then completes no more. A finished run stays the current one and holds its last pose.
    Shared<FigureEntry> Play(std::string name, bool loops);
    Shared<FigureEntry> PlayNothing() { return Play({}, false); }
    Shared<FigureEntry> Queue(std::string name, bool loops); // when the current run, or loop, is over
    void Clear(); // stands as it was drawn, and nothing plays
    const Shared<FigureEntry>& Current() const { return current; }

    void FitNode(); // the node's rectangle becomes what the drawn figure covers
    Matrix BonePlace(std::string_view bone) const; // in local units; the figure's own place when there is no such bone
    float SlotAlpha(std::string_view slot) const; // in the present pose; 1 when there is no such slot
    const std::string& PictureOf(const FigureSlot& slot) const; // at this moment

    void Advance(double time);
    void WhenEnabled() override;
    void Draw(Painter& painter) override;

private:
    void Pose();
    const FigureAnimation* Playing() const;
    void CallOut(const FigureAnimation& playing, double from, double to);
    Rect SlotRect(const FigureSlot& slot, const Sprite& sprite) const;
    float AlphaOf(const FigureSlot& slot) const;

    Shared<FigureEntry> current;
    std::vector<Shared<FigureEntry>> queue;
    std::vector<Matrix> places; // of the bones, in the present pose
};

// Keeps its node at a bone of a figure above it, whatever hangs below rides along.
class BoneFollower final : public Component {
    HAS_FIELDS
public:
    Ptr<Figure> figure; // the nearest above, unless it is set
    std::string bone;
    bool followsScale = false;

    void WhenEnabled() override;
    void Follow();
};

}
