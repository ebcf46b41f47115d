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
    constexpr float reach = 0.8f, highest = 1.3f, room = 0.35f, soles = 0.5f; // metres; the last from his place
    const LayerMask walls = Layers::mask({"Ground", "Terrain"});
    const vec3 above = object().position() + axisUp * (highest - soles + room + 0.05f);
    if (Physics::castSphere(above, room, motor->LastMoveDirection(), reach, walls, &object())) return 0;
    const CastHit ledge =
        Physics::castRay(above + motor->LastMoveDirection() * reach, -axisUp, highest + room, walls, &object());
    return ledge ? highest + room + 0.05f - ledge.distance : 0;
}

} // namespace BombMode::Character::Movement
