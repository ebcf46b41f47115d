#include "game/rocket/place/NextFlight.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "game/core/popups/PopupManager.h"
#include "game/market/goods/ShopStall.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/place/SummitFriends.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

using Game::Data_ZTL;

DESCRIBE(NextFlight) {}

constexpr float patience = 7, soon = 0.2f; // seconds; questions that wait for calm come before

void NextFlight::onFirstFrame() {
    FirstVisit::onFirstFrame();
    StartAnew();
    StaticBus<Event_ZTL_Space_Switch_Completed>::Subscribe(this, [this](auto&) { LookRound(); });
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) StartAnew();
    });
    // He sees what a pet is good for: with rockets, or in the air if he has collected enough.
    ZTL_Static::BoostFactor.eventValueChanged.add(this, [this] { _vain = patience - soon; });
}
void NextFlight::LookRound() {
    _others.clear();
    for (const Ref<ShopStall>& stall : World::findAll<ShopStall>()) _others.push_back(&stall->object());
    for (const Ref<FieldVisitor>& visitor : World::findAll<FieldVisitor>(true)) _others.push_back(&visitor->object());
}
void NextFlight::StartAnew() {
    _before = _rockets = Data_ZTL::Rocket().value();
    _vain = 0;
}

// With clearly more rockets than last time, or at once if the field would need minutes for that: flights pay, too.
bool NextFlight::IsReady() const {
    constexpr double clearly = 0.4, soon = 60; // part of what he had; rockets that he takes in less than a minute
    const double wanted = clearly * _before;
    const double each = ZTL_Static::BoostFactor.value() + Factory_ZTL_Space::Current()->UsualBoost();
    return _rockets - _before > wanted || wanted > soon * each;
}

// From one rocket on to the next, also past others that lie on his way.
bool NextFlight::IsFollowing() const { return IsLedHere() || _vain >= patience - soon; }

void NextFlight::onAfterFrame() {
    constexpr float far = 9, tip = 0.4f; // metres: he has gone on, and another rocket is nearer; low over it
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    if (!space || !ZTL_Static::Player || !Camera::main() || ZTL_Static::Player->Character()->IsFlightInProgress())
        return;
    const double rockets = Data_ZTL::Rocket().value();
    if (std::exchange(_rockets, rockets) != rockets) _vain = IsFollowing() ? patience - soon : 0;
    if (PopupManager::Count()) return;
    _vain += gameClock.deltaTime;
    const bool isOld = std::fmod(_vain, patience) < gameClock.deltaTime; // he hasn't seen what it meant
    if (IsReady())
        object().setPosition(space->Airport()->Pointer()->position());
    else if (_vain < patience || isOld ||
             glm::distance(object().position(), ZTL_Static::Player->object().position()) > far)
        object().setPosition(RocketInSight(*space->RocketSpawner()) + axisUp * tip);
}

// Degrees, as the eye sees it, from the next stall, sign or visitor: the arrow over it would seem to mean them.
float NextFlight::AsideOfOthers(vec3 rocket) const {
    constexpr float free = 16;
    const vec3 eye = Camera::main()->object().position();
    float least = free;
    for (const Ref<SceneObject>& other : _others)
        if (other && other->active())
            least = std::min(least, std::abs(shortestAngle(yawOf(rocket - eye), yawOf(other->position() - eye))));
    return least;
}

// Before him as the eye sees it, or else well inside the field.
vec3 NextFlight::RocketInSight(const ZTL_RocketSpawner& field) const {
    constexpr float before = 4, inside = 7; // metres
    const vec3 middle = field.object().position(), player = ZTL_Static::Player->object().position();
    const vec3 ahead = normalized(Camera::main()->object().forward() * vec3(1, 0, 1)) * before;
    vec3 best = middle;
    float free = -1;
    for (const float aside : {0.f, 35.f, -35.f, 70.f, -70.f}) { // degrees
        const vec3 off = glm::clamp(player + angleAxis(aside, axisUp) * ahead - middle, vec3(-inside), vec3(inside));
        const vec3 rocket = field.Nearest(middle + off);
        if (const float room = AsideOfOthers(rocket); room > free) free = room, best = rocket;
    }
    return best;
}

bool NextFlight::IsDue() const {
    const bool isBusy = PopupManager::Count() || ZTL_Static::Player->Character()->IsFlightInProgress();
    return Data_ZTL::IsTutorialComplete(RocketLesson::Egg) && !isBusy && (IsReady() || _vain >= patience);
}
