/*
 * Turns decibels into an amplitude factor: 20 gives 10, -20 gives 0.1.
 */
#include "engine/sound/MixerGroup.h"

#include <cmath>

namespace engine {

FIELDS(MixerGroup, Component, volume)

float MixerGroup::Gain() const { return std::pow(10.f, volume / 20); }

}
