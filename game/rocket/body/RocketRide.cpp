/*
 * Swaps the rockets on the back for a single ridden one, and moves rocket and body to suit runway,
 * ramp and air. The character's state is read anew in each frame; _isRidden keeps the last answer,
 * so that the swap happens once for each change, and two glides smooth growth and lying.
 */
#include "game/rocket/body/RocketRide.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "game/core/impact/Impact.h"
#include "game/rocket/flight/FlightMeter.h"

DESCRIBE(RocketRide) { NEEDED(_body, _rocket, _fire, _carried) }

void RocketRide::onCreate() {
    _seat = _body->localPosition();
    for (const char* impact : {"ignite", "burnt_out"}) Impact::expect(impact);
}

bool RocketRide::IsRidden() const {
    constexpr float silence = 0.25f; // seconds at the top without it
    return Character()->State() == ZTL_Character_State::Runway || Character()->SecondsToTop() > silence;
}
float RocketRide::Size() const {
    constexpr float least = 1.25f; // times as large as its model
    return least * FlightMeter::HowGreat(Character()->Rocket().value());
}

void RocketRide::onFrame() {
    const bool isRidden = IsRidden(), isOnRunway = Character()->State() == ZTL_Character_State::Runway;
    _carried->setActive(!Character()->IsFlightInProgress());
    _fire->setActive(!Character()->IsOnRamp()); // it draws breath
    if (std::exchange(_isRidden, isRidden) != isRidden) {
        _rocket->setActive(isRidden);
        if (isRidden) _there = 0;
        // A change outside a flight swaps the models without a burst.
        if (Character()->IsFlightInProgress())
            Impact::play(isRidden ? "ignite" : "burnt_out", _rocket->position(),
                         {.figure = &object(), .rides = !isRidden, .loudness = Character()->IsPlayer() ? 1.f : 0.f});
    }
    constexpr float lies = 70, hangs = 0.7f, trembles = 0.025f; // degrees, and metres above the runway; metres
    const float dt = gameClock.deltaTime;
    _there.to(isRidden, 0.12f, dt);
    // It straightens up as the ramp steepens: at a steepness of 0.25 this is 0.75, which settles
    // at 52.5 degrees and 0.525 metres.
    const float lying = isOnRunway || Character()->IsOnRamp() ? 1 - Character()->Steepness() : 0;
    _onRunway.to(lying, 0.12f, dt);
    // The floor of 0.01 keeps the scale from reaching zero while the rocket starts to grow.
    _rocket->setLocalScale(vec3(Size() * std::max(_there.now, 0.01f)));
    _rocket->setLocalEuler({lies * _onRunway, 0, 0});
    const vec3 tremble = effectRandom.inSphere() * (trembles * _there);
    // Built from the seat each time, so the trembling doesn't add up to a drift.
    _body->setLocalPosition(_seat + axisUp * (hangs * _onRunway) + tremble);
}
