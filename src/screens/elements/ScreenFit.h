#pragma once
#include "engine/scene/Node.h"
#include "foundation/Constants.h"

// Screens are drawn for 1920 × 1080; these fit parts of them to the real canvas.
namespace QuillbayTemplate {

// Fits its node when that first appears, and again whenever the canvas has changed.
class FitsScreen : public Component {
    HAS_FIELDS
public:
    void WhenEnabled() override;

protected:
    virtual void Fit() = 0;

private:
    void Check();
    Vec2 fitted; // the canvas that it fits
};

// Keeps its distance from an edge or a corner of the canvas.
class AnchorPointCtrl : public FitsScreen {
    HAS_FIELDS
public:
    QuillbayConstant::AnchorType AnchorType {};
    Vec2 MaxRect { 1920, 1440 }; // the edges count no further out than this

    void WhenCreated() override;

protected:
    void Fit() override;

private:
    Vec3 StartPos;
};

// Enlarges a background until it covers the canvas, or as far as it fits in.
class BgResizeCtrl : public FitsScreen {
    HAS_FIELDS
public:
    bool FixMaxRatio = true;

protected:
    void Fit() override;

private:
    Vec2 _bgSize;
};

}
