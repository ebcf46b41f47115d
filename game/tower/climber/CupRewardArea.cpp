/*
 * Runs the cup on a roof and the area round it. The cup hovers and turns until the player touches
 * it, then shrinks away and pays. GoalArea tells its listeners when he comes and goes, and some
 * seconds after he has left it calls Reset, which puts the cup back and starts its motion anew.
 */
#include "game/tower/climber/CupRewardArea.h"

#include "engine/base/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/TweenSteps.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(CupRewardArea) {
    NEEDED(cup)
    FIELDS(hoverDistance, hoverDuration, disappearDuration, rotationSpeed, cupRewardAmount)
    OPERATIONS(Reset)
}
DESCRIBE(GoalArea) {
    FIELDS(cupReward, respawnTime, resetOnPlayerExit)
    OPERATIONS(ForceReset)
}

static bool isPlayer(const Ref<Collider>& other) { return other->object().tag() == "Player"; }

void CupRewardArea::onFirstFrame() {
    // Place and size must be noted before the first Reset, which writes them back to the cup.
    originalPosition = cup->localPosition();
    originalScale = cup->localScale();
    Reset();
}

void CupRewardArea::Reset() {
    isCollected = false;
    cup->setLocalPosition(originalPosition);
    cup->setLocalScale(originalScale);
    cup->setActive(true);
    SetupCupAnimations();
}

void CupRewardArea::SetupCupAnimations() {
    motion.kill();
    motion = sequence();
    motion.append(moveAxisTo(cup, Axis::Y, originalPosition.y + hoverDistance, hoverDuration)
                      .ease(Ease::InOutSine)
                      .loops(-1, LoopKind::BackAndForth));
    // At 90 degrees a second one turn takes 360 / 90 = 4 seconds. A speed of 0 leaves the turning
    // out, and with it the division by 0.
    if (rotationSpeed > 0)
        motion.join(rotateTo(cup, {0, 360, 0}, 360 / rotationSpeed, TurnKind::Full).ease(Ease::Linear).loops(-1));
    motion.endWith(this);
}

void CupRewardArea::onTriggerEnter(Ref<Collider> other) {
    if (isCollected || !isPlayer(other)) return;
    // Set at once, so that a second touch while the cup shrinks pays nothing.
    isCollected = true;
    motion.kill();
    motion = tween(scaleTo(cup, 0, disappearDuration).ease(Ease::InBack));
    motion.endWith(this).onComplete([this] { cup->setActive(false); });
    Pay();
}

void CupRewardArea::Pay() const {
    if (Moment::isFirst("roof " + Scenes::active().name)) {
        // Asked before the cups are earned below, or the wallet would no longer be empty.
        const bool hasNone = Game::DataCurrency::Get(CurrencyType::Cup).value() <= 0;
        Moment::play("roof", {.words = hasNone && Moment::isFirst("cup") ? "First cup!" : ""});
    }
    Game::DataCurrency::earn(CurrencyType::Cup, cupRewardAmount);
    flyToWallet(CurrencyType::Cup, cupRewardAmount);
}

void GoalArea::onFirstFrame() {
    if (!cupReward) cupReward = object().getBelow<CupRewardArea>(true);
}
void GoalArea::onTriggerEnter(Ref<Collider> other) {
    if (!isPlayer(other)) return;
    // Coming back stops the countdown; the next exit starts it again from the full respawnTime.
    respawning.reset();
    playerInArea = true;
    OnPlayerEnterExit(true);
}
void GoalArea::onTriggerExit(Ref<Collider> other) {
    if (!isPlayer(other)) return;
    if (resetOnPlayerExit) respawning = respawnTime;
    playerInArea = false;
    OnPlayerEnterExit(false);
}
void GoalArea::onFrame() {
    if (respawning && (*respawning -= gameClock.deltaTime) <= 0) ForceReset();
}
void GoalArea::ForceReset() {
    respawning.reset();
    ResetCupReward();
}
void GoalArea::ResetCupReward() {
    if (cupReward) cupReward->Reset();
}
