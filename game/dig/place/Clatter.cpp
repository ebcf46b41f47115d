/*
 * Plays its sound when the body touches something at 1.5 metres a second or faster, then keeps
 * quiet for 0.3 seconds.
 */
#include "game/dig/place/Clatter.h"

#include "engine/base/Clock.h"
#include "engine/physics/RigidBody.h"
#include "game/core/audio/AudioManager.h"

DESCRIBE(Clatter) { FIELDS(_sound) }

void Clatter::onCollisionEnter(Ref<SceneObject> other) {
    constexpr float loud = 1.5f; // metres a second
    if (gameClock.time < _quietUntil || glm::length(get<RigidBody>()->velocity()) < loud) return;
    _quietUntil = gameClock.time + 0.3;
    AudioManager::Play(_sound, object().position(), false);
}
