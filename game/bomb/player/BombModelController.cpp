/*
 * Picks a bomb for the thrower and hands its settings to the controller and the gate. The player's
 * choice comes round through EventBombUpdated, while a bot draws one and loads it directly; both
 * end in LoadBomb. After each throw the model in the hand grows anew.
 */
#include "game/bomb/player/BombModelController.h"

#include "engine/tween/TweenSteps.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/BombCooldown.h"
#include "game/dig/scene/CVK_Character.h"

namespace BombMode::Bomb {

DESCRIBE(BombModelController) {
    OPERATIONS(LoadCurrentBomb, ForceReloadCurrentBomb)
    d.field<Ref<SceneObject>>("bombAttachPoint", &Self::attachPoint);
    d.ignored("bombController", "bombCooldown"); // the ones beside it
}

void BombModelController::onCreate() {
    HeldModel::onCreate();
    // Kept from the start, so a throw while the model is still growing doesn't make the smaller
    // size its full one.
    ownScale = object().localScale();
}

void BombModelController::onFirstFrame() {
    if (auto controller = object().getAbove<Character::Movement::BombController>())
        controller->OnBombThrown.add(this, &Self::TakeNext);
    // Must come before LoadCurrentBomb, whose Equip reaches the player's model only through this
    // event.
    if (CVK_Character::IsPlayer(object()))
        StaticBus<EventBombUpdated>::Subscribe(this, [this](EventBombUpdated& event) { LoadBomb(event.Config); });
    LoadCurrentBomb();
}

void BombModelController::LoadCurrentBomb() {
    if (CVK_Character::IsPlayer(object())) {
        if (const Ref<BombConfig> bomb = BombFactory::GetCurrent()) bomb->Equip(); // which tells this one, too
    } else if (Ref<BombConfig> bomb = BombFactory::GetRandomForNPC(); bomb && bomb != currentConfig) {
        LoadBomb(bomb);
        // Nobody else minds a bot's power; the player's belongs to BombStatsController.
        auto controller = object().getAbove<Character::Movement::BombController>();
        controller->SetExplosionRadius(controller->ExplosionRadius() * bomb->PowerMultiplier);
    }
}

void BombModelController::TakeNext() {
    constexpr float grows = 0.3f; // seconds: the other has left the hand by then
    // Two tweens at once would both write the scale.
    next.kill();
    object().setLocalScale(ownScale * 0.01f);
    next = tween(scaleTo(&object(), ownScale, grows).ease(Ease::OutBack));
    next.endWith(this);
}

void BombModelController::LoadBomb(const Ref<BombConfig>& bomb) {
    // The bomb is remembered here even before its model is shown, so a repeated event for the same
    // one does nothing. ForceReloadCurrentBomb empties currentConfig first to get past this.
    if (!bomb || bomb == std::exchange(currentConfig, bomb)) return;
    Show(bomb->AssetReference);
    if (auto controller = object().getAbove<Character::Movement::BombController>()) {
        controller->UpdateBombConfig(*bomb);
        controller->UpdateBombTemplate(bomb->AssetReference);
    }
    // Here ThrowSpeed counts as seconds between throws, not as the speed of flight.
    if (auto gate = object().getAbove<Character::Movement::BombControllerCooldownIntegration>())
        gate->SetThrowDuration(bomb->ThrowSpeed);
}

} // namespace BombMode::Bomb
