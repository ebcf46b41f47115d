/*
 * Sizes the next planet by the best height reached, and turns it aside while the player is in the
 * air. Growth waits until the flight is over, but MakeWay() has to run before that check, since it
 * works during the flight.
 */
#include "game/rocket/place/NextPlanet.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(NextPlanet) {}

// By digits: the first flights, too, bring it clearly nearer.
float NextPlanet::HowNear() {
    const double floor = Factory_ZTL_Space::Current()->MinLogicHeight();
    const double goal = Factory_ZTL_Space::Current()->TopLogicHeight() - floor;
    const double reached = std::max(Game::Data_ZTL::BestHight().value() - floor, 0.0);
    // With a goal of 9999 above the floor, a best of 99 already gives 0.5, as log 100 is half of
    // log 10000. A space without any height to climb counts as done.
    return goal > 0 ? clamp01(float(std::log1p(reached) / std::log1p(goal))) : 1;
}

void NextPlanet::onFirstFrame() {
    _size = object().localScale();
    _place = object().position();
    _near = HowNear();
    Show();
}

// He sees it come when he is back.
void NextPlanet::onFrame() {
    if (!ZTL_Static::Player) return;
    MakeWay();
    if (ZTL_Static::Player->Character()->IsFlightInProgress()) return;
    _near.to(HowNear(), 0.8f, gameClock.deltaTime);
    Show();
}

void NextPlanet::Show() {
    constexpr float far = 0.5f; // of its size
    object().setLocalScale(_size * lerp(far, 1, _near));
}

void NextPlanet::MakeWay() {
    const bool isUp = ZTL_Static::Player->Character()->IsTakenOff();
    // Back on the ground the angle drops to 0 and the place is restored once; after that there is
    // nothing to do.
    if (!isUp && _aside == 0) return;
    if (isUp)
        _aside.to(HidesBy(), 0.4f, gameClock.deltaTime);
    else
        _aside = 0;
    object().setPosition(angleAxis(_aside, axisUp) * _place); // it goes along with the eye
}
float NextPlanet::HidesBy() const {
    constexpr float room = 27, unseen = -90; // degrees to the right of him
    const vec3 toHim = ZTL_Static::Player->object().position() - Camera::main()->object().position();
    const float beside = shortestAngle(yawOf(toHim), yawOf(_place));
    // A planet 10 degrees to his right moves on by 17, one 5 degrees to his left by 32, so both
    // end at 27. Further left than 90 it stays where it is.
    return beside > unseen ? std::max(room - beside, 0.f) : 0;
}
