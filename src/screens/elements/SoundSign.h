#pragma once
#include "engine/scene/Component.h"

namespace QuillbayTemplate {

using namespace engine;

// A loudspeaker that moves while something is heard: on the button that says the question again, or on an option.
class SoundSign : public Component {
    HAS_FIELDS
public:
    Ptr<Node> SoundPlay, SoundImage; // shown while a sound plays, and while none does

    void ShowPlaying(bool isPlaying);
};

}
