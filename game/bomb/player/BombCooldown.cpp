#include "game/bomb/player/BombCooldown.h"

namespace BombMode::Character::Movement {

DESCRIBE(BombCooldownSystem) {
    d.also("baseThrowDuration", "baseDigDuration");
    d.also("throwSpeedMultiplier", "digSpeedMultiplier");
}
DESCRIBE(BombControllerCooldownIntegration) { d.also("bombController", "digController"); }

std::string BombCooldownSystem::GetThrowSpeedDescription() const {
    return ThrowSpeedMultiplier() == 1 ? "Normal throwing speed" : GetDigSpeedDescription() + " throwing";
}

std::string BombCooldownSystem::Label(const std::string& ground) const {
    return ground.empty() ? "Throwing Bomb" : "Bombing " + ground;
}

} // namespace BombMode::Character::Movement
