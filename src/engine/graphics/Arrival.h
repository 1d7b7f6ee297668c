#pragma once
#include "engine/core/Task.h"

namespace engine {

// Until all pictures that were asked for lie on the card, and for a frame at least, in which texts are made ready: a
// screen that waits for them holds up no frame when it shows. Where nobody sees the frames, there is nothing to wait
// for.
Task<> PicturesArrive(CancelToken token = {});

}
