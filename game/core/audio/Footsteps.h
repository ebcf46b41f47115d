// When somebody who walks is heard, and with what: the faster he is, the sooner the next step.
#pragma once
#include "game/core/audio/AudioConfig.h"

class Footsteps {
public:
    // In each frame on the ground; true when a sole comes down. Speeds from 0 to 1, intervals in seconds.
    bool due(float speed, float shortest, float longest);
    // Never the same twice, if there are others.
    Ref<AudioConfig> next(const std::vector<Ref<AudioConfig>>& sounds);

private:
    double lastTime = 0;
    size_t last = 0;
};
