#include "game/rocket/flight/ZTL_Space.h"

#include "engine/base/Random.h"

DESCRIBE(ZTL_Space) {
    NEEDED(_areaRocket, _areaLanding, _airport, _rocketSpawner)
    FIELDS(_radius, _rocketVIPSpawner, _sign)
}
DESCRIBE(ZTL_Platform_Airport) {}
DESCRIBE(ZTL_Trigger_Runaway) {}

vec3 ZTL_Space::RandomStart() const {
    const vec2 off = gameRandom.inDisc() * _radius;
    return _areaRocket->position() + vec3(off.x, 0, off.y);
}

void ZTL_Platform_Airport::OnTriggerEnterFunc(ZTL_Character& character) { character.Run(object().forward()); }
// Who was only put elsewhere while he stood on it doesn't fly.
void ZTL_Platform_Airport::OnTriggerExitFunc(ZTL_Character& character) {
    if (character.State() == ZTL_Character_State::Runway) character.TakeOff();
}
