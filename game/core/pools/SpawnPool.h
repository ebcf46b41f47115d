// Copies of templates that come and go often. Each is created once and used again as its components left it.
//
//   Ref<SceneObject> reward = SpawnPool::Spawn(rewardText, place, noRotation);
//   SpawnPool::Despawn(reward, 1.5f);
#pragma once
#include "engine/scene/World.h"

// What components of a copy, or below it, implement to hear of each round.
class SpawnListener {
public:
    virtual ~SpawnListener() = default;
    virtual void OnSpawn() {}
    virtual void OnDespawn() {}
};

namespace SpawnPool {
void Preload(Ref<Template> original, int count); // so many more that wait
Ref<SceneObject> Spawn(Ref<Template> original, vec3 position, quat rotation, Ref<SceneObject> parent = nullptr);
// Now, or in so many seconds of game time. Who has gone already stays gone; what isn't from here is destroyed.
void Despawn(Ref<SceneObject> object, float delay = 0);
} // namespace SpawnPool
