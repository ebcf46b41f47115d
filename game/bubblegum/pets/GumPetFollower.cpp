/*
 * Makes a pet bob and rock around wherever it is at the moment. Animate adds only the change since
 * its last run, so moves made by others in between are kept. FloatAt includes the present offset
 * in the new place, because the next Animate reckons from it.
 */
#include "game/bubblegum/pets/GumPetFollower.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/tween/TweenSteps.h"

namespace Game::Pelodrin::Pets::Follower {

DESCRIBE(PetFollower) { FIELDS(trails, floatingAmplitude, floatingSpeed, rotationAngle, animationUpdateInterval) }

void PetFollower::SetTrailsActive(int index, bool isActive) {
    if (index < 0 || index >= int(trails.size()))
        return logWarning(format("Index {0} is out of bounds for trails list.", index));
    trails[size_t(index)]->setActive(isActive);
}

void PetFollower::FloatAt(vec3 place) { object().setPosition(place + axisUp * _previousFloatingOffset); }

// A random start keeps pets side by side from bobbing in step.
void PetFollower::onFirstFrame() { _timeOffset = effectRandom.range(0.0f, 2 * pi); }

void PetFollower::onFrame() {
    _animationTimer += gameClock.deltaTime;
    if (_animationTimer < animationUpdateInterval) return;
    Animate();
    // Time beyond the interval may be dropped, as Animate goes by the game clock and not by this
    // timer.
    _animationTimer = 0;
}

void PetFollower::Animate() {
    const double phase = gameClock.time * floatingSpeed + _timeOffset;
    const float floating = floatingAmplitude * float(std::sin(phase));
    object().setPosition(object().position() + axisUp * (floating - _previousFloatingOffset));
    _previousFloatingOffset = floating;
    // Cosine against the sine above: the tilt is greatest at middle height and zero at the top and
    // bottom.
    const float rock = -rotationAngle * float(std::cos(phase));
    object().turn({rock - _previousRotationOffset, 0, 0});
    _previousRotationOffset = rock;
}

} // namespace Game::Pelodrin::Pets::Follower
