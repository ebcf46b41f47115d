/*
 * Takes a character through death, revival and victory, and walks it to a place without its
 * player. Death and Restore switch _isDead, and Revive builds on Restore. MoveOverrideTo starts
 * the Walk task, which steers through the ICharacterControllable above the object until it arrives
 * or BreakWalk stops it. A walk calls its complete or its break callback, not both.
 */
#include "game/character/life/Character.h"

#include "engine/base/StaticBus.h"
#include "game/character/base/CharacterEvents.h"
#include "game/character/base/ICharacterControllable.h"
#include "game/character/life/CharacterFallDetector.h"
#include "game/character/look/CharacterAnimator.h"
#include "game/hub/settings/VibrationManager.h"

DESCRIBE(Character) {
    OPERATIONS(Kill, Victory, IsDead, IsStableOnGround, IsClimbingLadder, Death, Stop, Unstop, SetLockControl,
               DisableDieByFalling)
    d.ignored("controller", "characterID"); // the one beside it; nobody is numbered
}
DESCRIBE(CharacterBooster) {
    FIELDS(_boosterJetpackEnabled, _flames)
    OPERATIONS(DeactiveBooster)
}

void CharacterBooster::onFrame() {
    if (!_flames) return;
    const Ref<CharacterKC> controller = get<CharacterKC>();
    // An empty tank puts the flames out even while the state is still Jetpack.
    _flames->setActive(controller->StateCurrent() == CharacterKC::State::Jetpack && controller->JetPackFuel() > 0);
}

void CharacterBooster::DeactiveBooster() {
    // Set before the event, so that listeners already read the new value.
    _boosterJetpackEnabled.setValue(false);
    EventBoosterUpdate();
}

void Character::Death() {
    // Further deaths do nothing until Restore clears the mark, so the event comes once for each
    // death.
    if (std::exchange(_isDead, true)) return;
    Stop();
    SetEnabled(false);
    if (IsPlayer()) VibrationManager::HeavyImpact();
    EventDeath();
}

void Character::Restore() {
    SetLayer(_layerMask);
    SetLockControl(false);
    _isDead = false;
    // If a walk was still running, its break callback runs here: no longer dead, but not enabled
    // again yet.
    BreakWalk();
    SetEnabled(true);
}

void Character::SetLockControl(bool isLocked) {
    if (auto controls = object().getAbove<ICharacterControllable>()) controls->SetLockControl(isLocked);
}
void Character::DisableDieByFalling() {
    if (auto detector = get<CharacterFallDetector>()) World::destroy(detector);
}

void Character::Revive(vec3 position, quat rotation) {
    Restore();
    SetPositionAndRotation(position, rotation);
    // Otherwise it would carry on with the speed it had when it died.
    Motor()->baseVelocity = vec3(0);
    Animator()->PlayRevive();
    // Restore doesn't do this, so the Stop from Death is lifted here.
    Unstop();
    EventRevive();
    if (IsPlayer()) StaticBus<Event_Camera_LookPlayer>::Post({this});
}

void Character::Victory() {
    Stop();
    Animator()->PlayWin();
}

// ---- walking by itself ----

void Character::MoveOverrideTo(vec3 destination, float stopThreshold, std::function<void()> onComplete,
                               std::function<void()> onBreak, float postInterval) {
    // Has to come before the new callbacks are stored, or ending the old walk would call the new
    // break callback.
    BreakWalk();
    _onMoveOverrideComplete = std::move(onComplete);
    _onMoveOverrideBreak = std::move(onBreak);
    _walk = Walk(destination, stopThreshold, postInterval).handle();
}

void Character::BreakWalk() {
    if (!_walk.running()) return;
    _walk.stop();
    if (auto controls = object().getAbove<ICharacterControllable>()) controls->SetOverrideMovement(false);
    // Taken out before the call, so that it can't run twice.
    if (auto broken = std::exchange(_onMoveOverrideBreak, {})) broken();
}

Task<> Character::Walk(vec3 destination, float stopThreshold, float postInterval) {
    const Ref<ICharacterControllable> controls = object().getAbove<ICharacterControllable>();
    // With nothing to steer through, the walk ends at once, and neither callback is called.
    if (!controls) co_return;
    controls->SetOverrideMovement(true);
    for (;;) {
        // Height doesn't count: a destination on another floor is reached right above or below it.
        const vec3 way = (destination - Motor()->position()) * vec3(1, 0, 1);
        const float length = glm::length(way);
        if (length <= stopThreshold) break;
        // Full push from afar and less within the last metre: 0.4 m away gives 0.4, which slows
        // the arrival.
        controls->OverrideMovement(way / std::max(length, 1.0f));
        co_await nextFrame();
    }
    // It stands still through the interval, while its player still has no say.
    controls->OverrideMovement(vec3(0));
    if (postInterval > 0) co_await seconds(postInterval);
    controls->SetOverrideMovement(false);
    // Cleared before completing, so that a new walk started from the callback doesn't report this
    // one as broken.
    _onMoveOverrideBreak = {};
    if (auto complete = std::exchange(_onMoveOverrideComplete, {})) complete();
}
