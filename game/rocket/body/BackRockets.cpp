/*
 * Shows more rockets on the back as the count rises, and lets one snap into the seat that onCreate
 * recorded.
 */
#include "game/rocket/body/BackRockets.h"

#include "engine/tween/TweenSteps.h"

DESCRIBE(BackRocket) {
    NEEDED(rocket)
    FIELDS(from)
}
DESCRIBE(BackRockets) { NEEDED(_rockets) }

void BackRockets::onCreate() {
    for (BackRocket& one : _rockets) one.seat = one.rocket->localPosition();
}
void BackRockets::onFrame() {
    const double has = Character()->Rocket().value();
    size_t carried = 0;
    for (const BackRocket& one : _rockets) {
        one.rocket->setActive(has >= one.from);
        carried += has >= one.from;
    }
    // The huge first value of _had keeps the first frame from counting as a gain. Carried rockets
    // come first in the list, so with three carried the catches go 0, 1, 2, 0.
    if (has > std::exchange(_had, has) && carried) Catch(_rockets[_caught++ % carried]);
}
void BackRockets::Catch(BackRocket& one) {
    constexpr float behind = 0.6f, large = 2, lasts = 0.25f; // metres, times, seconds
    one.snap.kill();
    one.rocket->setLocalPosition(one.seat - axisForward * behind);
    one.rocket->setLocalScale(vec3(large));
    one.snap = sequence()
                   .append(moveTo(one.rocket, one.seat, lasts).ease(Ease::OutBack))
                   .join(scaleTo(one.rocket, 1, lasts).ease(Ease::OutBack));
}
