// How an action feels at its moment of contact: earth flies, something is heard, the picture shakes, the figure gives
// way and the hand feels a knock. What belongs to each stands in content/config/impacts.
//
//   Impact::play("dig", place, {.tint = colourOfTheGround, .figure = figure});
#pragma once
#include "engine/scene/SceneObject.h"

class AudioConfig;

struct ImpactOptions {
    Color tint;              // of clods and dust
    Ref<SceneObject> figure; // gives way ...
    bool rides = false;      // ... and what flies about goes along with it
    float strength = 1;      // of shake and squash
    float size = 1;          // of what flies about
    float loudness = 1;
    float seconds = 60;     // after which nothing of it flies about any more
    Ref<AudioConfig> sound; // in place of its own
};

namespace Impact {
void play(const std::string& name, vec3 place, const ImpactOptions& options = {});
// Reads it ahead, so that the first time costs hardly more than later ones.
void expect(const std::string& name);
} // namespace Impact
