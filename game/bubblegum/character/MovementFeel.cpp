/*
 * Keeps the figure's animator told of ducking and pace, sounds footsteps while he runs, and plays
 * an impact where the figure is when he jumps or lands. Each step notes the fall speed that Land
 * weighs.
 */
#include "game/bubblegum/character/MovementFeel.h"

#include "engine/animation/Animator.h"
#include "engine/physics/RigidBody.h"
#include "game/bubblegum/character/CharacterManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(MovementFeel) {
    NEEDED(figure)
    FIELDS(steps, hardLanding)
    OPERATIONS(Jump, Land)
}

void MovementFeel::onCreate() {
    _body = get<RigidBody>();
    _character = get<CharacterManager>();
    _animator = figure->get<Animator>();
}

// Falling counts as positive: 45 is over the default limit of 40 and lands hard.
void MovementFeel::onStep(float) { _fall = -_body->velocity().y; } // after the character's own step

void MovementFeel::onFrame() {
    _animator->setBool("IsDucking", _character->GetCrouching());
    // Height is left out: a velocity of (3, -50, 4) gives a pace of 5.
    _animator->setFloat("Pace", glm::length(vec2(_body->velocity().x, _body->velocity().z)));
    if (_character->IsRunning() && _footsteps.due(1, 0.2f, 0.2f)) AudioManager::PlayOf(*figure, _footsteps.next(steps));
}

// A jump pressed in the air begins in the step that lands.
void MovementFeel::Land() { Play(_character->IsJumping() ? "jump" : _fall < hardLanding ? "land" : "land_hard"); }

void MovementFeel::Play(const std::string& impact) const {
    Impact::play(impact, figure->position(), {.figure = figure});
}

} // namespace Game::Pelodrin::PhysicsCharacterController
