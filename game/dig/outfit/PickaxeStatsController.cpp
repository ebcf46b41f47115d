#include "game/dig/outfit/PickaxeStatsController.h"

#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"

namespace DiggerMode::Pickaxe {

DESCRIBE(PickaxeStatsController) { FIELDS(baseDigSize, baseDigSpeed, minCooldownTime, maxSpeedMultiplier) }

void PickaxeStatsController::onCreate() {
    digController = get<Character::Movement::DigController>();
    cooldownIntegration = get<Character::Movement::DigControllerCooldownIntegration>();
}
void PickaxeStatsController::onEnable() {
    StaticBus<EventPickaxeUpdated>::Subscribe(this, &Self::OnPickaxeUpdated);
    if (Ref<Good> pickaxe = Asset::only<PickaxeFactory>().GetCurrent()) ApplyStats(*refCast<PickaxeConfig>(pickaxe));
}
void PickaxeStatsController::onDisable() { StaticBus<EventPickaxeUpdated>::Unsubscribe(this, &Self::OnPickaxeUpdated); }

void PickaxeStatsController::ApplyStats(const PickaxeConfig& pickaxe) {
    coinMultiplier = pickaxe.CoinMultiplierConverted();
    const float speed = baseDigSpeed * std::min(pickaxe.SpeedMultiplier, maxSpeedMultiplier);
    if (digController) digController->SetDigSize(baseDigSize * pickaxe.PowerMultiplier);
    if (cooldownIntegration) cooldownIntegration->SetDigSpeed(std::min(speed, 1 / minCooldownTime));
}

} // namespace DiggerMode::Pickaxe
