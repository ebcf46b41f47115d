#include "game/rocket/flight/ZTL_Rocket.h"

#include "engine/base/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/sdk/remote/RemoteConfig.h"

DESCRIBE(ZTL_Rocket) {
    NEEDED(_config, _body, _flame)
    d.ignored("collider"); // the one beside it
}

void ZTL_Rocket::Init(Ref<ZTL_SpaceConfig> space, bool isVIP) {
    _space = space;
    _isVIP = isVIP;
}
int ZTL_Rocket::SpaceID() const { return _space ? _space->ID() : 0; }

void ZTL_Rocket::onFirstFrame() {
    const vec3 place = object().localPosition();
    object().setLocalScale(vec3(0));
    _sequence = sequence()
                    .append(scaleTo(&object(), 1, 0.35f).ease(Ease::OutBack))
                    .join(moveAxisTo(&object(), Axis::Y, place.y + Factory_ZTL_Config::WorldScale(), 0.25f)
                              .ease(Ease::OutQuad)
                              .loops(2, LoopKind::BackAndForth));
    StaticBus<Event_ZTL_Rocket_Row>::Subscribe(this, &ZTL_Rocket::Hop);
}

// Between him and the eye it would cover him, also if he runs on so many metres meanwhile.
static bool isBefore(vec3 place, vec3 player, float runs = 0) {
    const vec3 eye = Camera::main()->object().position();
    return glm::distance(place, eye) < glm::distance(player, eye) + runs;
}
// A wave that runs out from him over the field behind him. They can be picked up all the while.
void ZTL_Rocket::Hop(const Event_ZTL_Rocket_Row& row) {
    constexpr float pace = 24, high = 2.6f, flies = 1.1f; // metres a second, metres, seconds
    constexpr float runs = 11;                            // metres, until the next ones are down
    if (_isTaken || _hop.active() || isBefore(object().position(), row.Place, runs)) return;
    _hop = sequence()
               .interval(glm::distance(object().position(), row.Place) / pace)
               .call([this] { _flame->setActive(true); })
               .append(jumpTo(_body, vec3(0), high * row.Size, 1, flies))
               .call([this] { _flame->setActive(false); });
}

void ZTL_Rocket::OnTriggerEnterFunc(ZTL_Character& character) {
    if (!character.IsPlayer() || std::exchange(_isTaken, true)) return;
    _sequence.kill();
    _hop.kill();
    get<Collider>()->setEnabled(false);
    object().setPosition(_body->position());
    _body->setLocalPosition(vec3(0));
    FlyTo(&character).forget();
}

// In an arc over the player's head, onto his back.
Task<> ZTL_Rocket::FlyTo(Ref<ZTL_Character> character) {
    constexpr float flightTime = 0.25f, hop = 2.4f, behind = 0.55f, turn = 360; // seconds, metres, degrees
    constexpr float onBack = 0.44f;
    const vec3 start = object().position(), size = object().localScale();
    const float shrinks = isBefore(start, character->object().position()) ? 0 : 0.7f;
    const quat upright = object().localRotation();
    _flame->setActive(true);
    Impact::play("lift_rocket", start);
    for (float time = 0; time < flightTime && character;) {
        time += gameClock.deltaTime;
        const float part = clamp01(time / flightTime);
        const vec3 back = character->Center() - character->object().forward() * behind;
        const float way = part * (2 - part); // over his head early: the eye sees it come down
        object().setPosition(lerp(start, back, way) + axisUp * (4 * hop * part * (1 - part)));
        object().setLocalRotation(upright * fromEuler(0, turn * part, 0));
        object().setLocalScale(size * lerp(1, onBack, clamp01((part - shrinks) / (1 - shrinks))));
        co_await nextFrame();
    }
    if (character) character->AddRocket(*this);
    World::destroy(&object());
}

void ZTL_Rocket::onDestroy() {
    _sequence.kill();
    _hop.kill();
    StaticBus<Event_ZTL_Rocket_Released>::Post({this, _space});
}

void Game::Data_ZTL::PickupRocket(const ZTL_Rocket& rocket) {
    CValue<float>& gauge = SuperModeProgress();
    if (IsSuperModeUnlocked()) return gauge.setValue(100);
    const float full = gauge.value() < 100 ? gauge.value() : 0; // of one that ended while the game was closed
    gauge.setValue(std::min(full + rocket.BoostPercent(), 100.0f));
    if (gauge.value() < 100) return;
    CreateSuperModeExpireAfterSeconds(RemoteConfig::CONFIG().ZTLRemoteConfig.superModeTimeExpireInSeconds);
    StaticBus<Event_ZTL_Character_SuperMode>::Post({{}, SuperModeUnlockTime().value()});
}
