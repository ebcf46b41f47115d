/*
 * Turns the equipped pickaxe into dig size, dig speed and coin factor. References and base values
 * are gathered in onCreate; after that each equip event goes through Take, which stores the
 * factors, and ApplyStats, which multiplies the base values by them. The bases are kept apart from
 * the results, so the factors of successive pickaxes don't pile up.
 */
#include "game/dig/outfit/PickaxeStatsController.h"

#include "engine/base/Log.h"
#include "engine/render/world/TerrainRenderer.h"
#include "game/core/impact/Impact.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"

namespace DiggerMode::Pickaxe {

DESCRIBE(PickaxeStatsController) {
    FIELDS(digController, cooldownIntegration, baseDigSize, baseDigSpeed, minCooldownTime, maxSpeedMultiplier)
    OPERATIONS(UpdateCurrentPickaxe, RecaptureBaseValues, ResetToInspectorBase)
}

void PickaxeStatsController::onCreate() {
    if (!digController) digController = get<Character::Movement::DigController>();
    ValidateReferences();
    CaptureBaseValues();
    if (digController) digController->OnDigPerformed.add(this, &Self::ShowStroke);
}
void PickaxeStatsController::ValidateReferences() {
    using Character::Movement::DigControllerCooldownIntegration;
    if (!cooldownIntegration) cooldownIntegration = get<DigControllerCooldownIntegration>();
    // The own object comes first, then the whole world. If neither has one, the dig size still
    // follows the pickaxe.
    if (!cooldownIntegration) cooldownIntegration = World::find<DigControllerCooldownIntegration>();
    if (!cooldownIntegration)
        logWarning("[PickaxeStats] DigControllerCooldownIntegration not found - dig speed won't be affected");
}
void PickaxeStatsController::CaptureBaseValues() {
    // Only a base of 0 or less is read from the digger. This has to happen before ApplyStats first
    // sets his size, or the base would already contain a pickaxe's factor.
    if (digController && baseDigSize <= 0) baseDigSize = digController->DigPower();
}

void PickaxeStatsController::onEnable() {
    StaticBus<EventPickaxeUpdated>::Subscribe(this, &Self::OnPickaxeUpdated);
    // Catches up with a pickaxe that was equipped while this one wasn't subscribed.
    UpdateCurrentPickaxe();
}
void PickaxeStatsController::onDisable() { StaticBus<EventPickaxeUpdated>::Unsubscribe(this, &Self::OnPickaxeUpdated); }

void PickaxeStatsController::UpdateCurrentPickaxe() { Take(PickaxeFactory::GetCurrent()); }
void PickaxeStatsController::Take(const Ref<PickaxeConfig>& pickaxe) {
    if (!pickaxe) return;
    // Compared before taken is overwritten. The first pickaxe doesn't count as new, and |= keeps a
    // change pending when the same one is equipped again before a stroke.
    isNew |= taken && taken != pickaxe;
    taken = pickaxe;
    powerMultiplier = pickaxe->PowerMultiplier;
    speedMultiplier = pickaxe->SpeedMultiplier;
    coinMultiplier = pickaxe->CoinMultiplierConverted();
    stroke = pickaxe->Stroke;
    if (!stroke.empty()) Impact::expect(stroke);
    Impact::expect("strokes/first");
    ApplyStats();
}
void PickaxeStatsController::ShowStroke(vec3 place) {
    // Reading the flag also clears it, so the extra impact plays once for a change, even for a
    // pickaxe without a stroke of its own.
    if (std::exchange(isNew, false)) Impact::play("strokes/first", place);
    if (!stroke.empty()) Impact::play(stroke, place, {.tint = TerrainRenderer::dustAt(place)});
}
void PickaxeStatsController::ApplyStats() {
    if (!digController) return;
    const float speed = baseDigSpeed * std::min(speedMultiplier, maxSpeedMultiplier);
    digController->SetDigSize(baseDigSize * powerMultiplier);
    // With the defaults a speed factor of 8 is cut to 5, then to 1 / 0.3, about 3.33 digs a
    // second; a factor of 2 stays 2.
    if (cooldownIntegration) cooldownIntegration->SetDigSpeed(std::min(speed, 1 / minCooldownTime));
}

void PickaxeStatsController::SetSpeedLimits(float minCooldown, float maxSpeed) {
    // The floor of 0.1 keeps the division in ApplyStats away from zero and allows 10 digs a second
    // at most. A limit of at least 1 leaves a plain pickaxe its full base speed.
    minCooldownTime = std::max(0.1f, minCooldown);
    maxSpeedMultiplier = std::max(1.f, maxSpeed);
    ApplyStats();
}
void PickaxeStatsController::ResetToInspectorBase() {
    // The factors stay stored, so the next ApplyStats brings the pickaxe's size back.
    if (digController) digController->SetDigSize(baseDigSize);
}

} // namespace DiggerMode::Pickaxe
