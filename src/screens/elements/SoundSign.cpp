/*
 * Switches between two nodes so that exactly one of them is shown.
 */
#include "screens/elements/SoundSign.h"

#include "engine/scene/Node.h"

namespace QuillbayTemplate {

FIELDS(SoundSign, Component, SoundPlay, SoundImage)

void SoundSign::ShowPlaying(bool isPlaying)
{
    SoundPlay->SetShown(isPlaying);
    SoundImage->SetShown(!isPlaying);
}

}
