/*
 * Follows EventBombUpdated while enabled, and passes the bomb's power on to the radius and its
 * coins to the rewards.
 */
#include "game/bomb/player/BombStatsController.h"

#include "game/bomb/player/BombController.h"

namespace BombMode::Character::Movement {

DESCRIBE(BombStatsController) {
    d.ignored("bombController"); // the one beside it
}

void BombStatsController::onCreate() { bombController = get<BombController>(); }
void BombStatsController::onEnable() { StaticBus<Bomb::EventBombUpdated>::Subscribe(this, &Self::OnBombUpdated); }
void BombStatsController::onDisable() { StaticBus<Bomb::EventBombUpdated>::Unsubscribe(this, &Self::OnBombUpdated); }

void BombStatsController::ApplyStats(const Bomb::BombConfig& bomb) {
    // Takes the former bomb's factor out first, so that factors don't pile up: 4.5 at power 1.5
    // becomes 6 at power 2.
    bombController->SetExplosionRadius(bombController->ExplosionRadius() / powerMultiplier * bomb.PowerMultiplier);
    powerMultiplier = bomb.PowerMultiplier;
    coinMultiplier = bomb.CoinMultiplierConverted();
}

} // namespace BombMode::Character::Movement
