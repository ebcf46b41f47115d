#include "game/tower/climber/RungByRung.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(RungByRung) {}

constexpr float rung = 0.5f;     // metres from one to the next
constexpr float lowest = 0.25f;  // metres above the ground; a raised hand is four rungs higher than his soles
constexpr float shortest = 1.5f; // metres a pull, as the clip has it

void RungByRung::onFirstFrame() {
    figure = object().getBelow<Animator>(true);
    ladder = get<Movement::ClimbController>();
    ladder->OnClimbStart.add(this, &Self::TakeHold);
    TakeHold(); // some begin on the ladder
}

void RungByRung::TakeHold() {
    pulls = 0;
    from = lowest + std::floor((object().position().y - lowest) / rung) * rung;
    reach = shortest;
}

void RungByRung::Pull(float height) {
    constexpr float seconds = 0.28f; // that one takes, for who is fast
    while (height < from) from -= reach, pulls--;
    for (; height >= from + reach; pulls++) {
        from += reach;
        reach = std::max(shortest, std::round(ladder->ClimbSpeed() * seconds / rung) * rung);
    }
}

void RungByRung::onFrame() {
    if (!ladder->IsClimbing()) return;
    const float height = object().position().y;
    Pull(height);
    constexpr float holds = 0.6f, settles = 2; // part of a pull in which a hand has a rung; parts a second
    const float part = (height - from) / reach;
    const float back = ladder->IsActivelyClimbing() ? 0 : std::max(0.f, part - holds);
    letsBackDown = moveTowards(letsBackDown, back, settles * gameClock.deltaTime);
    figure->setFloat("Pulls", (float(pulls) + part - letsBackDown) / 2);
}

} // namespace RiridAzaDuvu::Character
