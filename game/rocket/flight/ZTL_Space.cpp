/*
 * Runs what happens on the ground of a space, from the rocket fields to the runway and the
 * landing. Stepping onto the airport makes a character run straight ahead by himself, and leaving
 * it in the Runway state posts the take-off. The landing party follows the player through such
 * events: guests appear at take-off, effects play at landing, and the respawn clears the guests
 * away. The arch and the rings listen to no event but compare the player's place with their own
 * each frame.
 */
#include "game/rocket/flight/ZTL_Space.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/StaticBus.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/ParticleEffect.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_Space_Area_Rocket) { FIELDS(_center, _radius) }
DESCRIBE(ZTL_Space_Area_Landing) {}
DESCRIBE(ZTL_Space) {
    NEEDED(_airport, _areaRocket, _areaLanding, _rocketSpawner, _config)
    FIELDS(_rocketVIPSpawner)
    OPERATIONS(Construct, SetActive)
}
DESCRIBE(ZTL_Platform_Airport) {
    NEEDED(_runwayPoint, _pointer)
    FIELDS(_ramp)
}
DESCRIBE(ZTL_Trigger_Runaway) {}
DESCRIBE(RunwayArch) {}
DESCRIBE(ZTL_LandingParty) {
    NEEDED(_guests)
    FIELDS(_confetti, _fireworks, _sfx)
}
DESCRIBE(ZTL_FlightRing) { FIELDS(_sfx) }

vec3 ZTL_Space_Area_Rocket::GetRandom() const {
    constexpr float spot = 0.5f; // metres
    // The object's x scale widens the spot as well as the area.
    const vec2 off = gameRandom.inDisc() * (_isSpot ? spot : _radius) * object().scale().x;
    return Center() + vec3(off.x, 0, off.y);
}

void ZTL_Space::Construct() {
    _rocketSpawner->Initialize(_config).forget();
    // Each field waits until it is active before it lays anything, so both can be started on a
    // space that is about to be hidden.
    if (_rocketVIPSpawner) _rocketVIPSpawner->Initialize(_config).forget();
    SetActive(false);
}

bool ZTL_Platform_Airport::LeadsFrom(vec3 place, float before, float aside) const {
    // Signed: past the runway point it is negative, so only the approach is limited by before, and
    // aside still has to fit.
    const float far = glm::dot(_runwayPoint->position() - place, Forward());
    return far < before && glm::length(ToMiddle(place)) < aside;
}
vec3 ZTL_Platform_Airport::ToMiddle(vec3 place) const {
    const vec3 off = (_runwayPoint->position() - place) * vec3(1, 0, 1);
    // Takes out the part along the runway: with forward (0, 0, 1), an offset of (3, 0, 8) leaves
    // (3, 0, 0).
    return off - Forward() * glm::dot(off, Forward());
}
vec3 ZTL_Platform_Airport::Ramp(vec3 place, float aside) const {
    if (_ramp == vec2(0)) return vec3(0);
    const vec3 toMiddle = ToMiddle(place), right = object().right();
    // If the middle lies to his right, he is on the left and stays there: from 2 m left with an
    // aside of 1, he moves 1 m to the right.
    const vec3 side = glm::dot(toMiddle, right) > 0 ? -right : right; // on which he runs already
    return toMiddle + side * aside + Forward() * _ramp.x + axisUp * _ramp.y;
}
void ZTL_Platform_Airport::OnTriggerEnterFunc(ZTL_Character& character) {
    // Whoever is already flying keeps his own control when he touches the platform.
    if (character.IsTakenOff()) return;
    character.SetAutoControl(true);
    character.SetAutoControlInput(Forward());
}
// Who was only put elsewhere while he stood on it doesn't fly.
void ZTL_Platform_Airport::OnTriggerExitFunc(ZTL_Character& character) {
    if (character.State() == ZTL_Character_State::Runway)
        StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Post({{&character}});
}
void ZTL_Trigger_Runaway::OnTriggerEnterFunc(ZTL_Character& character) {
    if (!character.IsTakenOff()) StaticBus<Event_ZTL_Airport_CharacterSpeedUp>::Post({{&character}});
}

void RunwayArch::onFrame() {
    constexpr float before = 3, beyond = 12, lane = 4; // metres
    constexpr float wide = 1.9f, speed = 0.9f / 0.16f; // times as wide as usual, and a second
    if (!ZTL_Static::Player) return;
    const vec3 off = ZTL_Static::Player->object().position() - object().position(), ahead = -object().forward();
    // Negative before the arch and positive once he has run through, as he runs against the arch's
    // own forward.
    const float along = glm::dot(off, ahead), aside = glm::length((off - ahead * along) * vec3(1, 0, 1));
    const bool isInIt = along > -before && along < beyond && aside < lane;
    const float width = moveTowards(object().localScale().x, isInIt ? wide : 1, speed * gameClock.deltaTime);
    object().setLocalScale({width, 1, 1});
}

void ZTL_LandingParty::onCreate() {
    _guests->setActive(false);
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) _guests->setActive(true);
    });
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) _guests->setActive(false);
    });
    StaticBus<Event_ZTL_Character_FlyLanding>::Subscribe(this, [this](auto& event) {
        // A party whose object is inactive hears the landing too, but must not celebrate it.
        if (!event.IsPlayer() || !object().active()) return;
        for (const Ref<ParticleEffect>& effect : _confetti) effect->play();
        CelebrateHeight(ZTL_Static::MaxLogicHeightReached.value());
        AudioManager::Play(_sfx, false);
    });
}

// With each digit there are more fireworks in the same time.
void ZTL_LandingParty::CelebrateHeight(double height) const {
    constexpr float first = 0.3f, last = 1.5f; // seconds
    // The lower bound of 1 keeps zero and negative heights away from the logarithm; they count as
    // one digit.
    const int digits = int(std::log10(std::max(height, 1.0))) + 1;
    // Up to two digits each firework plays once. With 4 of them and a height of 12345, 4 * 5 / 2 =
    // 10 are played, 0.12 seconds apart. An empty list gives 0, so the loop and its remainder are
    // never reached.
    const size_t many = _fireworks.size() * size_t(std::max(2, digits)) / 2;
    for (size_t i = 0; i < many; i++) {
        const Ref<ParticleEffect>& effect = _fireworks[i % _fireworks.size()];
        delayedCall(lerp(first, last, float(i) / float(many)), [effect] { effect->play(); }).endWith(effect.get());
    }
}

void ZTL_FlightRing::onAfterFrame() {
    constexpr float tooFast = 300; // metres a second: it would only be a bar across one picture
    const bool isBar = ZTL_Static::Player && std::abs(ZTL_Static::Player->Character()->SpeedY()) > tooFast;
    get<ModelRenderer>()->setEnabled(!isBar);
    const bool isAbove = ZTL_Static::Player && ZTL_Static::Player->PositionY() > object().position().y;
    // Compares sides instead of distance, so a player who passes between two frames still rings
    // it. It rings again only after he has been below. The sound also plays while the ring is
    // hidden for speed.
    if (!std::exchange(_isAbove, isAbove) && isAbove) AudioManager::Play(_sfx, false);
}
