#pragma once
#include "engine/ui/Image.h"
#include "screens/KiteTimer.h"

// Icons that move by themselves while they are shown.
namespace QuillbayTemplate {

using namespace engine;

// Flips through pictures, as a loudspeaker does.
class IconAnimation : public Component {
    HAS_FIELDS
public:
    Ptr<Image> ImageAni;
    List<Ptr<Sprite>> Frames;
    bool IgnoreTimeScale = false;

    void WhenEnabled() override;
    void EveryFrame() override;

private:
    static constexpr double FrameRate = 0.15; // seconds a picture

    size_t _currentFrameIndex = 0;
    double _lastTime = 0;
};

// Three bars that go up and down, the middle one against the others.
class IconPlayAnimation : public Component {
    HAS_FIELDS
public:
    Ptr<Node> Left, Middle, Right;
    float Duration = 0.5f;
    float ScaleMax = 1.5f, ScaleMin = 0.5f;

    void WhenEnabled() override;
    void WhenDisabled() override;
};

// Two rings that swell, one after the other.
class IconRecordAnimation : public Component {
    HAS_FIELDS
public:
    Ptr<Node> TransformFront, TransformBehind;

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    KiteTimer::Timer second;
};

}
