/*
 * While the player stays in the trigger, runs inwards and isn't jumping, his upward speed is set
 * to a fixed value and his sideways speed is kept, which carries him over the edge.
 */
#include "game/bubblegum/course/SpringyRim.h"

#include "engine/physics/RigidBody.h"
#include "game/bubblegum/character/CharacterManager.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Platform {

DESCRIBE(SpringyRim) {}

void SpringyRim::onCreate() { Impact::expect("bounce"); }

void SpringyRim::onTriggerStay(Ref<Collider> other) {
    if (other->object().tag() != "Player") return;
    const auto runner = other->get<PhysicsCharacterController::CharacterManager>();
    // Facing straight along the rim gives about 0 and isn't enough; he must be turned clearly
    // inwards.
    const bool comesHome = glm::dot(other->object().forward(), object().forward()) < -0.1f;
    if (!comesHome || !runner->IsRunning() || runner->IsJumping()) return;
    constexpr float speed = 13; // metres a second, upwards
    const vec3 run = other->body()->velocity();
    // Set, not added: this can run again while he stays inside, and the speed mustn't pile up.
    other->body()->setVelocity({run.x, speed, run.z});
    Impact::play("bounce", other->object().position() - axisUp, {.figure = &runner->Model()});
}

} // namespace Game::Pelodrin::Platform
