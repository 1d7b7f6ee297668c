#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"

namespace engine {
class AlphaGroup;
class Image;
}

namespace QuillbayTemplate {

using namespace engine;

class BaseUI;

// The plate for the word of a question. It appears when the word has been found, which then flies there.
class WordPlate final : public Component {
    HAS_FIELDS
public:
    Ptr<AlphaGroup> plate;
    Ptr<Image> paper;
    Ptr<Text> word, flying; // on the plate, and on its way there

    void Prepare(Ptr<BaseUI> screen, const std::string& text); // unseen
    // From a place on the canvas, where it has this size. Speed is in world units; none: it takes a second.
    Task<> TakeIn(Vec3 from, int fontSize, CancelToken ct, float speed = 0);
    Ptr<Tween> Leave();
};

}
