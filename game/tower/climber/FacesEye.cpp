#include "game/tower/climber/FacesEye.h"

#include "engine/base/Clock.h"
#include "game/hub/walking/TurnToEye.h"
#include "game/tower/climber/CharacterMotor.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(FacesEye) {}

void FacesEye::onFirstFrame() { motor = get<Movement::CharacterMotor>(); }

void FacesEye::onFrame() {
    constexpr float patience = 1.5f; // seconds
    rested = motor->IsGrounded() && !motor->IsMoving() ? rested + gameClock.deltaTime : 0;
    if (rested > patience) turnToEye(object());
}

} // namespace RiridAzaDuvu::Character
