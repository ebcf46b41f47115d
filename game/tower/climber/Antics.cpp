/*
 * Hands the sideways stick to the figure each frame while he climbs, and sets off claps and twirls
 * as animation triggers.
 */
#include "game/tower/climber/Antics.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(Antics) {}

void Antics::onFirstFrame() {
    figure = object().getBelow<Animator>(true);
    ladder = get<Movement::ClimbController>();
}

void Antics::onFrame() { figure->setFloat("Reach", Reach()); }

float Antics::Reach() const { return ladder->IsClimbing() ? ladder->MoveInput().x : 0; }

bool Antics::ReachesOut(bool isLeft) const {
    constexpr float far = 0.3f; // as the animation has it
    return isLeft ? Reach() < -far : Reach() > far;
}

void Antics::Clap(bool isLeft) { figure->setTrigger(isLeft ? "ClapsLeft" : "ClapsRight"); }

void Antics::Twirl() {
    constexpr double pause = 5; // seconds
    // A twirl asked for too early is dropped, not kept for later. Since lastTwirl begins at minus
    // infinity, the first need not wait.
    if (!ladder->IsClimbing() || gameClock.time - lastTwirl < pause) return;
    lastTwirl = gameClock.time;
    figure->setTrigger("Twirls");
}

} // namespace RiridAzaDuvu::Character
