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

constexpr float far = 0.3f; // as the animation has it

float Antics::Reach() const {
    if (!ladder->IsClimbing()) return 0;
    const float steered = ladder->MoveInput().x;
    return std::abs(steered) > far || gameClock.time > heldOutUntil ? steered : heldOut;
}
bool Antics::ReachesOut(bool isLeft) const {
    const float steered = ladder->IsClimbing() ? ladder->MoveInput().x : 0;
    return isLeft ? steered < -far : steered > far;
}

void Antics::HoldOut(bool isLeft) {
    constexpr double longest = 1; // seconds
    heldOut = isLeft ? -1 : 1;
    heldOutUntil = gameClock.time + longest;
}
void Antics::Clap(bool isLeft) {
    constexpr double after = 0.15; // seconds
    heldOutUntil = std::min(heldOutUntil, gameClock.time + after);
    figure->setTrigger(isLeft ? "ClapsLeft" : "ClapsRight");
}

void Antics::Twirl() {
    constexpr double pause = 5; // seconds
    if (!ladder->IsClimbing() || gameClock.time - lastTwirl < pause) return;
    lastTwirl = gameClock.time;
    figure->setTrigger("Twirls");
}

} // namespace RiridAzaDuvu::Character
