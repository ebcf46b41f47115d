#include "game/bubblegum/character/MovementFeel.h"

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
}

void MovementFeel::onStep(float) { _fall = -_body->velocity().y; } // after the character's own step

void MovementFeel::onFrame() {
    if (_character->IsRunning() && _footsteps.due(1, 0.2f, 0.2f)) AudioManager::PlayOf(*figure, _footsteps.next(steps));
}

// A jump pressed in the air begins in the step that lands.
void MovementFeel::Land() { Play(_character->IsJumping() ? "jump" : _fall < hardLanding ? "land" : "land_hard"); }

void MovementFeel::Play(const std::string& impact) const {
    Impact::play(impact, figure->position(), {.figure = figure});
}

} // namespace Game::Pelodrin::PhysicsCharacterController
