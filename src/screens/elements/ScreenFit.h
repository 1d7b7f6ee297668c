#pragma once
#include "engine/scene/Node.h"
#include "foundation/Constants.h"

// Screens are drawn for 1920 × 1080; these fit parts of them to the real canvas.
namespace QuillbayTemplate {

// Keeps its distance from an edge or a corner of the canvas.
class AnchorPointCtrl : public Component {
    HAS_FIELDS
public:
    QuillbayConstant::AnchorType AnchorType {};
    Vec2 MaxRect { 1920, 1440 }; // the edges count no further out than this

    void WhenCreated() override;
    void WhenEnabled() override;

private:
    void Place();
    Vec3 StartPos;
};

// Enlarges a background until it covers the canvas, or as far as it fits in.
class BgResizeCtrl : public Component {
    HAS_FIELDS
public:
    bool FixMaxRatio = true;

    void WhenEnabled() override;

private:
    void Resize();
    Vec2 _bgSize;
};

}
