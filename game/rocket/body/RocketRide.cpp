#include "game/rocket/body/RocketRide.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "game/core/impact/Impact.h"

DESCRIBE(RocketRide) {
    NEEDED(_body, _rocket, _carried)
    FIELDS(_sizes, _lies, _hangs, _trembles, _silence)
}

void RocketRide::onCreate() {
    _seat = _body->localPosition();
    for (const char* impact : {"ignite", "burnt_out"}) Impact::expect(impact);
}

bool RocketRide::IsRidden() const {
    return Character()->State() == ZTL_Character_State::Runway || Character()->SecondsToTop() > _silence;
}
float RocketRide::Size() const {
    constexpr float million = 6; // noughts
    return lerp(_sizes.x, _sizes.y, clamp01(float(std::log10(1 + Character()->Rocket().value())) / million));
}

void RocketRide::onFrame() {
    const bool isRidden = IsRidden(), isOnRunway = Character()->State() == ZTL_Character_State::Runway;
    _carried->setActive(!Character()->IsFlightInProgress());
    if (std::exchange(_isRidden, isRidden) != isRidden) {
        _rocket->setActive(isRidden);
        if (isRidden) _there = _thereChange = 0;
        if (Character()->IsFlightInProgress())
            Impact::play(isRidden ? "ignite" : "burnt_out", _rocket->position(),
                         {.loudness = Character()->IsPlayer() ? 1.f : 0.f});
    }
    const float dt = gameClock.deltaTime;
    _there = damp(_there, isRidden, _thereChange, 0.12f, dt);
    _onRunway = damp(_onRunway, isOnRunway, _onRunwayChange, 0.12f, dt);
    _rocket->setLocalScale(vec3(Size() * std::max(_there, 0.01f)));
    _rocket->setLocalEuler({_lies * _onRunway, 0, 0});
    const vec3 tremble = effectRandom.inSphere() * (_trembles * _there);
    _body->setLocalPosition(_seat + axisUp * (_hangs * _onRunway) + tremble);
}
