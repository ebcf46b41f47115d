/*
 * Moves whatever enters the trigger to the spawn point, and for the player shifts the camera rig
 * by the same way.
 */
#include "game/bubblegum/course/BackToSpawn.h"

#include "engine/camera/OrbitRig.h"
#include "engine/physics/RigidBody.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::FallingRay {

DESCRIBE(BackToSpawn) { NEEDED(spawnPoint, virtualCamera) }

void BackToSpawn::onTriggerEnter(Ref<Collider> other) {
    const Ref<RigidBody> body = other->body();
    SceneObject& fallen = body ? body->object() : other->object();
    // Measured before the move: afterwards it would be zero.
    const vec3 way = spawnPoint->position() - fallen.position();
    fallen.setPosition(spawnPoint->position());
    if (body) {
        // Else it would go on with the speed of its fall.
        body->setVelocity(vec3(0));
        body->setAngularVelocity(vec3(0));
    }
    if (fallen.tag() != "Player") return;
    virtualCamera->targetMoved(way);
    Impact::play("back_home", spawnPoint->position());
}

} // namespace Game::Pelodrin::FallingRay
