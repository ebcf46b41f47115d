/*
 * Gives the inherited pace of digging its throwing names for operations and data, and words its
 * labels for bombs.
 */
#include "game/bomb/player/BombCooldown.h"

namespace BombMode::Character::Movement {

DESCRIBE(BombCooldownSystem) {
    OPERATIONS(TryStartThrow, CancelThrow, OnNPCCompletedCooldown, SetThrowSpeed, SetBaseThrowDuration, SetCanThrow)
    d.also("baseThrowDuration", "baseDigDuration");
    d.also("throwSpeedMultiplier", "digSpeedMultiplier");
}
DESCRIBE(BombControllerCooldownIntegration) {
    OPERATIONS(TriggerThrow, SetThrowSpeed, SetThrowDuration, SetCanThrow, EnableInput)
    d.also("bombController", "digController");
}

// Only a multiplier of exactly 1 gets the fixed text; otherwise the digger's wording is kept and "
// throwing" added.
std::string BombCooldownSystem::GetThrowSpeedDescription() const {
    return ThrowSpeedMultiplier() == 1 ? "Normal throwing speed" : GetDigSpeedDescription() + " throwing";
}

// An empty ground gives the plain label; "Clay" gives "Bombing Clay".
std::string BombCooldownSystem::Label(const std::string& ground) const {
    return ground.empty() ? "Throwing Bomb" : "Bombing " + ground;
}

} // namespace BombMode::Character::Movement
