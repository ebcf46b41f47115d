/*
 * Cheer only sets a time limit and starts the effect; onFrame turns the figure and switches its
 * animation until the limit has passed, so another cheer prolongs it.
 */
#include "game/bubblegum/bots/Onlooker.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Bot {

DESCRIBE(Onlooker) {
    NEEDED(figure)
    OPERATIONS(Cheer)
}

void Onlooker::onFirstFrame() {
    Impact::expect("all_cheer");
    _hero = World::findByTag("Player");
}

void Onlooker::Cheer() {
    constexpr float near = 20, hands = 2.2f; // metres; up from his soles
    constexpr double feast = 1.8;            // seconds
    if (!_hero || glm::distance(_hero->position(), object().position()) > near) return;
    _cheersUntil = gameClock.time + feast;
    Impact::play("all_cheer", figure->position() + axisUp * hands, {.figure = figure});
}

void Onlooker::onFrame() {
    const bool cheers = gameClock.time < _cheersUntil;
    // Asked for in each frame, because ShowFace does nothing while he is in the air or still
    // moving.
    if (cheers) get<PhysicsCharacterController::CharacterManager>()->ShowFace();
    // The Animator is told only when the state changes.
    if (std::exchange(_isCheering, cheers) != cheers) figure->get<Animator>()->setBool("IsCheering", cheers);
}

} // namespace Game::Pelodrin::Bot
