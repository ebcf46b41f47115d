/*
 * Counts the air as still while the motor on the same object is near the ground.
 */
#include "game/tower/climber/ClimberWind.h"

#include "game/tower/climber/CharacterMotor.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(ClimberWind) {}

bool ClimberWind::IsStill() const {
    Ref<Movement::CharacterMotor> motor = get<Movement::CharacterMotor>();
    return motor && motor->IsNearGround();
}

} // namespace RiridAzaDuvu::Character
