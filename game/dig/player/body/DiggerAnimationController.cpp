/*
 * Turns what the digger does into parameters, switches and triggers of one Animator, looked for in
 * onCreate when none was given. While it is missing, writes do nothing and questions answer zero
 * or false, so callers needn't check. Rests, cheers and fidgets also carry a number that picks
 * among several ways; it is written before the switch or trigger, so that the state is entered
 * with the new choice.
 */
#include "game/dig/player/body/DiggerAnimationController.h"

#include "engine/base/Log.h"

namespace DiggerMode::Character::Animation {

DESCRIBE(DiggerAnimationController) {
    FIELDS(animator)
    OPERATIONS(SetSpeed, SetVerticalVelocity, SetIsDigging, SetIsFlying, SetIsFalling, TriggerAnimation,
               ResetAllParameters)
    d.ignored("enableParameterCaching"); // to write a parameter anew costs nothing
}

void DiggerAnimationController::onCreate() {
    if (!animator) animator = object().getBelow<Animator>(true);
    if (!animator) logError("Animator component not found on " + object().name());
}

void DiggerAnimationController::SetIsResting(bool isResting) {
    constexpr int ways = 6; // that animations/digger knows
    // Only the change from active to resting moves on to the next way, so this may be called in
    // each frame; from 0 the first rest takes 1, and the sixth wraps round to 0.
    if (!std::exchange(rests, isResting) && isResting) pause = (pause + 1) % ways;
    Set("Pause", float(pause));
    Switch("IsResting", isResting);
}

void DiggerAnimationController::Cheer() {
    constexpr float seconds = 1.6f; // two whole turns
    constexpr int ways = 4;         // that animations/digger knows
    Set("Joy", float(joys++ % ways));
    Switch("IsCheering", true);
    // A cheer begun 1 second after another would otherwise be ended by the older timer after 0.6
    // seconds.
    joy.kill();
    joy = delayedCall(seconds, [this] { Switch("IsCheering", false); }).endWith(this);
}

void DiggerAnimationController::Fidget() {
    constexpr int ways = 5; // that both machines know
    Set("Fidget", float(fidgets++ % ways));
    TriggerAnimation("Fidgets");
}

// Leaves IsDigging as it is; the overload with five values writes that too.
void DiggerAnimationController::ForceUpdateParameters(float speed, float verticalVelocity, bool isFlying,
                                                      bool isFalling) {
    SetSpeed(speed);
    SetVerticalVelocity(verticalVelocity);
    SetIsFlying(isFlying);
    SetIsFalling(isFalling);
}
void DiggerAnimationController::ForceUpdateParameters(float speed, float verticalVelocity, bool isDigging,
                                                      bool isFlying, bool isFalling) {
    SetIsDigging(isDigging);
    ForceUpdateParameters(speed, verticalVelocity, isFlying, isFalling);
}

DiggerAnimationController::ParametersWithDigging DiggerAnimationController::GetCurrentParametersWithDigging() const {
    // Without a machine there is nothing to read, so standing still is reported.
    if (!IsInitialized()) return {};
    return {{animator->getFloat("Speed"), animator->getFloat("VelocityY"), animator->getBool("IsFlying"),
             animator->getBool("IsFalling")},
            animator->getBool("IsDigging")};
}

void DiggerAnimationController::TriggerAnimation(const std::string& triggerName) {
    if (animator && !triggerName.empty()) animator->setTrigger(triggerName);
}
bool DiggerAnimationController::IsAnimationPlaying(const std::string& animationName, int layerIndex) const {
    return animator && !animationName.empty() && animator->isState(animationName, layerIndex);
}
float DiggerAnimationController::GetCurrentAnimationLength(int layerIndex) const {
    return animator ? animator->stateLength(layerIndex) : 0;
}
float DiggerAnimationController::GetCurrentAnimationTime(int layerIndex) const {
    return animator ? animator->stateTime(layerIndex) : 0;
}
bool DiggerAnimationController::IsInTransition(int layerIndex) const {
    return animator && animator->inTransition(layerIndex);
}

} // namespace DiggerMode::Character::Animation
