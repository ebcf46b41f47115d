#include "game/bomb/player/BombModelController.h"

#include "engine/tween/TweenSteps.h"
#include "game/bomb/player/BombController.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"
#include "game/dig/scene/CVK_Character.h"

namespace BombMode::Bomb {

DESCRIBE(BombModelController) {}

void BombModelController::onFirstFrame() {
    scale = object().localScale();
    if (auto controller = object().getAbove<Character::Movement::BombController>())
        controller->OnActualDigPerformed.add(this, &Self::TakeNext);
    const auto& bombs = Asset::only<BombFactory>();
    if (CVK_Character::IsPlayer(object())) {
        LoadBomb(refCast<BombConfig>(bombs.GetCurrent()));
        StaticBus<EventBombUpdated>::Subscribe(this, [this](EventBombUpdated& event) { LoadBomb(event.Config); });
    } else if (Ref<BombConfig> bomb = bombs.GetRandomForNPC()) {
        LoadBomb(bomb);
        // Nobody else minds a bot's power; the player's belongs to BombStatsController.
        auto controller = object().getAbove<Character::Movement::BombController>();
        controller->SetExplosionRadius(controller->DigPower() * bomb->PowerMultiplier);
    }
}

void BombModelController::TakeNext() {
    next.kill();
    object().setLocalScale(scale * 0.01f);
    next = tween(scaleTo(&object(), scale, 0.25f).ease(Ease::OutBack).delay(0.6f));
    next.endWith(this);
}

void BombModelController::LoadBomb(const Ref<BombConfig>& bomb) {
    if (!bomb || bomb == std::exchange(currentConfig, bomb)) return;
    _model.show(bomb->AssetReference, &object());
    if (auto controller = object().getAbove<Character::Movement::BombController>()) controller->UpdateBombConfig(*bomb);
    if (auto gate = object().getAbove<DiggerMode::Character::Movement::DigControllerCooldownIntegration>())
        gate->SetDigDuration(bomb->ThrowSpeed);
}

} // namespace BombMode::Bomb
