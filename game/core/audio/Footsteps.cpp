/*
 * Spaces steps by the game clock and picks their sounds at random.
 */
#include "game/core/audio/Footsteps.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"

bool Footsteps::due(float speed, float shortest, float longest) {
    constexpr float slowestHeard = 0.1f;
    // Halfway, at speed 0.5 with intervals of 0.3 and 0.6, the wait is 0.45 seconds.
    if (speed < slowestHeard || gameClock.time - lastTime < lerp(longest, shortest, speed)) return false;
    lastTime = gameClock.time;
    return true;
}

Ref<AudioConfig> Footsteps::next(const std::vector<Ref<AudioConfig>>& sounds) {
    if (sounds.empty()) return nullptr;
    const int others = int(sounds.size()) - 1;
    last = (last + 1 + size_t(effectRandom.range(0, others))) % sounds.size();
    return sounds[last];
}
