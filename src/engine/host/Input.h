#pragma once

union SDL_Event;

// The way from the system's mouse, fingers and keyboard to Pointer and Keys.
namespace engine::Input {

void Take(const SDL_Event& event); // passes over what is no input
void Reset(); // nothing touches or is pressed any more

}
