#pragma once
#include "engine/graphics/Sprite.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"

namespace engine {

NAMED_ENUM(ImageKind, Simple, Sliced, Filled) // Filled: from the left, as far as the amount

// Draws a sprite in its node's rectangle; nothing without one, unless it is a plain colour.
class Image : public Graphic, public KnowsItsSize {
    HAS_FIELDS
public:
    Ptr<Sprite> GetSprite() const { return overrideSprite ? overrideSprite : sprite; } // what is drawn
    void SetSprite(Ptr<Sprite> value) { Set(sprite, value); }
    void SetOverrideSprite(Ptr<Sprite> value) { Set(overrideSprite, value); }
    void SetNativeSize();

    Ptr<Sprite> waitingSprite; // in its place while the button that it belongs to can't be pressed
    float amount = 1; // of a filled image
    bool keepsShape = false; // as large as fits, centred
    bool plain = false; // draws its colour where it has no sprite

    void Draw(Painter& painter) override;
    bool HidesAll() const override { return plain && !GetSprite() && colour.a >= 1 && !waitingColour.a; }
    float PreferredWidth() override { return PreferredSize().x; }
    float PreferredHeight() override { return PreferredSize().y; }

protected:
    // For images with a shape of their own: the mesh in the rectangle; false draws the usual one. Whoever leaves some of
    // it free also overrides HidesAll.
    virtual bool FillMesh(Mesh&) { return false; }

private:
    Vec2 PreferredSize() const;
    template<class T>
    void Set(T& field, const T& value)
    {
        const Vec2 before = PreferredSize();
        field = value;
        if (PreferredSize() != before)
            Layout::Mark(GetNode());
    }
    void Draw(Painter& painter, const Sprite& shown, Colour shade);

    Ptr<Sprite> sprite, overrideSprite;
    ImageKind kind = ImageKind::Simple;
    Mesh mesh;
};

// Draws a texture that no sprite describes, as a video or a camera fills it.
class RawImage : public Graphic {
    HAS_FIELDS
public:
    Ptr<Texture> texture;

    void Draw(Painter& painter) override;
};

}
