#include "game/rocket/place/NextFlight.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "game/core/popups/PopupManager.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

using Game::Data_ZTL;

DESCRIBE(NextFlight) {}

constexpr float patience = 7, soon = 0.2f; // seconds; questions that wait for calm come before

void NextFlight::onFirstFrame() {
    FirstVisit::onFirstFrame();
    StartAnew();
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) StartAnew();
    });
    ZTL_Static::BoostFactor.eventValueChanged.add(this, [this] {
        StartAnew();
        _vain = patience - soon; // he sees what a pet is good for
    });
}
void NextFlight::StartAnew() {
    _before = _rockets = Data_ZTL::Rocket().value();
    _vain = _time = 0;
}

bool NextFlight::IsHigher() const {
    constexpr double clearly = 1.4;
    constexpr float enough = 45; // seconds: who has so many already needs minutes for that
    return _rockets > _before * (_time > enough ? 1 : clearly);
}

// From one rocket on to the next, also past others that lie on his way.
bool NextFlight::IsFollowing() const { return IsLedHere() || _vain >= patience - soon; }

void NextFlight::onAfterFrame() {
    constexpr float far = 9; // metres: he has gone on, and another rocket is nearer
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    if (!space || !ZTL_Static::Player || ZTL_Static::Player->Character()->IsFlightInProgress()) return;
    const double rockets = Data_ZTL::Rocket().value();
    if (std::exchange(_rockets, rockets) != rockets) _vain = IsFollowing() ? patience - soon : 0;
    if (PopupManager::Count()) return;
    _vain += gameClock.deltaTime;
    _time += gameClock.deltaTime;
    if (IsHigher())
        object().setPosition(space->Airport()->Pointer()->position());
    else if (_vain < patience || glm::distance(object().position(), ZTL_Static::Player->object().position()) > far)
        object().setPosition(RocketInSight(*space->RocketSpawner()));
}

// Before him as the eye sees it, or else well inside the field.
vec3 NextFlight::RocketInSight(const ZTL_RocketSpawner& field) {
    constexpr float before = 4, inside = 7, tip = 1.4f; // metres
    const vec3 middle = field.object().position(), player = ZTL_Static::Player->object().position();
    const Ref<Camera> eye = Camera::main();
    const vec3 ahead = eye ? normalized(eye->object().forward() * vec3(1, 0, 1)) : vec3(0);
    const vec3 off = glm::clamp(player + ahead * before - middle, vec3(-inside), vec3(inside));
    return field.Nearest(middle + off) + axisUp * tip;
}

bool NextFlight::IsDue() const {
    const bool isBusy = PopupManager::Count() || ZTL_Static::Player->Character()->IsFlightInProgress();
    return Data_ZTL::IsTutorialComplete(RocketLesson::Egg) && !isBusy && (IsHigher() || _vain >= patience);
}
