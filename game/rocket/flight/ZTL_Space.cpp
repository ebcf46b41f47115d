#include "game/rocket/flight/ZTL_Space.h"

#include "engine/base/Random.h"
#include "engine/base/StaticBus.h"
#include "game/core/audio/AudioManager.h"
#include "game/rocket/flight/ZTL_Static.h"

DESCRIBE(ZTL_Space) {
    NEEDED(_areaRocket, _areaLanding, _airport, _rocketSpawner)
    FIELDS(_radius, _rocketVIPSpawner, _sign)
}
DESCRIBE(ZTL_Platform_Airport) {}
DESCRIBE(ZTL_Trigger_Runaway) {}
DESCRIBE(ZTL_LandingParty) {
    NEEDED(_guests)
    FIELDS(_confetti, _sfx)
}
DESCRIBE(ZTL_FlightRing) { FIELDS(_sfx) }

vec3 ZTL_Space::RandomStart() const {
    const vec2 off = gameRandom.inDisc() * _radius;
    return _areaRocket->position() + vec3(off.x, 0, off.y);
}

void ZTL_Platform_Airport::OnTriggerEnterFunc(ZTL_Character& character) { character.Run(object().forward()); }
// Who was only put elsewhere while he stood on it doesn't fly.
void ZTL_Platform_Airport::OnTriggerExitFunc(ZTL_Character& character) {
    if (character.State() == ZTL_Character_State::Runway) character.TakeOff();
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
        if (!event.IsPlayer()) return;
        for (const Ref<ParticleEffect>& effect : _confetti) effect->play();
        AudioManager::Play(_sfx, false);
    });
}

void ZTL_FlightRing::onAfterFrame() {
    const Ref<ZTL_Character> player = ZTL_Static::Player;
    const bool isAbove = player && player->object().position().y > object().position().y;
    if (!std::exchange(_isAbove, isAbove) && isAbove) AudioManager::Play(_sfx, false);
}
