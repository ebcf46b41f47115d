/*
 * Makes configs in code, for NPCs that are given none from a file. Usual keeps the defaults of the
 * header under a given name; Random starts from there and rolls some of the values anew.
 */
#include "game/tower/bots/NPCConfig.h"

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCConfig) {
    FIELDS(moveSpeed, rotationSpeed, wanderRadius, movementBoundary, climbSpeed, climbPace, idleTimeMin, idleTimeMax,
           climbProbability, minClimbHeight, maxClimbHeight, jumpOffProbability, alwaysClimb, climbTriggerDistance,
           interactionDistance, talkCooldown)
    // All talk, stroll, cheer and move alike.
    d.ignored("talkDuration", "wanderProbability", "celebrateProbability", "useSpeedBasedAnimation",
              "minAnimationSpeed", "maxAnimationSpeed");
}

// The caller owns the result, and changes to it touch no other config.
std::unique_ptr<NPCConfig> NPCConfig::Usual(std::string name) {
    auto config = std::make_unique<NPCConfig>();
    config->name = std::move(name);
    return config;
}
std::unique_ptr<NPCConfig> NPCConfig::Random() {
    const auto any = [](float from, float to) { return gameRandom.range(from, to); };
    // Whatever is not set below keeps its default, such as a climbPace of 1 and a talkCooldown of
    // 5 seconds.
    auto config = Usual("RuntimeOptimizedConfig");
    config->moveSpeed = any(3, 5);
    config->rotationSpeed = any(120, 200);
    config->wanderRadius = any(4, 8);
    config->movementBoundary = any(15, 25);
    config->climbSpeed = any(3, 6);
    // The limits are the same for all; the idle time itself is rolled between them at each
    // GetRandomIdleTime.
    config->idleTimeMin = 1, config->idleTimeMax = 3;
    config->climbProbability = any(0.8f, 0.95f);
    config->maxClimbHeight = any(15, 30);
    config->jumpOffProbability = 0.1f;
    config->climbTriggerDistance = any(3, 6);
    return config;
}

} // namespace RiridAzaDuvu::Character::NPC
