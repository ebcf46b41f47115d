#include "game/bomb/player/LedgeHop.h"

#include "engine/physics/Physics.h"
#include "game/dig/player/DiggerCharacterMotor.h"

namespace BombMode::Character::Movement {

DESCRIBE(LedgeHop) {}

void LedgeHop::onCreate() { motor = get<DiggerMode::Character::Movement::DiggerCharacterMotor>(); }

void LedgeHop::onFrame() {
    constexpr float patience = 0.06f; // seconds
    if (motor->StoppedFor() < patience) return;
    constexpr float over = 0.25f; // metres above the ledge
    if (const float ledge = LedgeAhead(); ledge > 0) motor->Jump(ledge + over);
}

float LedgeHop::LedgeAhead() const {
    constexpr float highest = 3, room = 0.35f, soles = 0.5f; // metres; the last from his place
    constexpr float level = 0.7f;                            // upward part of its normal: he wouldn't slide back
    const LayerMask walls = Layers::mask({"Ground", "Terrain"});
    const vec3 here = object().position(), way = motor->LastMoveDirection();
    const float up = highest - soles + room;
    if (Physics::castRay(here, axisUp, up, walls, &object())) return 0;
    const vec3 above = here + axisUp * up;
    for (const float reach : {0.8f, 1.2f, 1.6f, 2.f}) {
        if (Physics::castSphere(above, room, way, reach, walls, &object())) return 0;
        const CastHit ledge = Physics::castRay(above + way * reach, -axisUp, highest + room, walls, &object());
        if (ledge && ledge.object->layer() != Layers::index("Terrain")) return 0; // things are there to be blown up
        if (ledge && ledge.normal.y > level) return highest + room - ledge.distance;
    }
    return 0;
}

} // namespace BombMode::Character::Movement
