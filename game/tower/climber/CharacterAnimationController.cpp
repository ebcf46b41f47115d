/*
 * Passes a climber's state to the Animator and reads it back. Each parameter remembers what was
 * last written, so an equal value is not written again while caching is on. Until the Animator has
 * its machine, writes are dropped and not remembered, so the same value gets through later.
 * Queries then answer with false or 0.
 */
#include "game/tower/climber/CharacterAnimationController.h"

#include "engine/base/Log.h"

namespace RiridAzaDuvu::Character::Animation {

DESCRIBE(CharacterAnimationController) {
    FIELDS(enableParameterCaching, animator)
    OPERATIONS(SetClimbSpeed, TriggerAnimation, ResetCachedValues, ManualResetCachedValues)
}

void CharacterAnimationController::onCreate() {
    if (!animator) animator = object().getBelow<Animator>(true);
    if (!animator) logError("CharacterAnimationController requires an Animator on " + object().name());
}

// Triggers are not cached: the same one twice reaches the animator twice.
void CharacterAnimationController::TriggerAnimation(const std::string& trigger) {
    if (IsInitialized() && !trigger.empty()) animator->setTrigger(trigger);
}
bool CharacterAnimationController::IsAnimationPlaying(const std::string& state, int layer) {
    return IsInitialized() && !state.empty() && animator->isState(state, layer);
}
float CharacterAnimationController::GetCurrentAnimationLength(int layer) {
    return IsInitialized() ? animator->stateLength(layer) : 0;
}
float CharacterAnimationController::GetCurrentAnimationTime(int layer) {
    return IsInitialized() ? animator->stateTime(layer) : 0;
}
bool CharacterAnimationController::IsInTransition(int layer) {
    return IsInitialized() && animator->inTransition(layer);
}

// An empty memory equals no value, so the next write of each parameter goes through, even 0 or
// false. The animator itself is not changed here.
void CharacterAnimationController::ResetCachedValues() {
    lastSpeed = lastVerticalVelocity = lastClimbSpeed = {};
    lastIsJumping = lastIsClimbing = lastNearGround = {};
}
// Needed when something else has changed the animator, since the setters would skip values that
// they think are already there. NearGround is forgotten too, but not written.
void CharacterAnimationController::ForceUpdateParameters(float speed, float verticalVelocity, bool isJumping,
                                                         bool isClimbing, float climbSpeed) {
    ResetCachedValues();
    SetSpeed(speed);
    SetVerticalVelocity(verticalVelocity);
    SetIsJumping(isJumping);
    SetIsClimbing(isClimbing);
    SetClimbSpeed(climbSpeed);
}
void CharacterAnimationController::ForceUpdateParametersWithNearGround(float speed, float verticalVelocity,
                                                                       bool isJumping, bool isClimbing,
                                                                       float climbSpeed, bool nearGround) {
    ForceUpdateParameters(speed, verticalVelocity, isJumping, isClimbing, climbSpeed);
    // Gets through because ForceUpdateParameters has just emptied the memory of this one as well.
    SetNearGround(nearGround);
}

// Read from the animator, not from the remembered values, so changes made elsewhere show up.
std::tuple<float, float, bool, bool, float> CharacterAnimationController::GetCurrentParameters() {
    // All zero and false, which a caller cannot tell from a figure at rest; IsInitialized can.
    if (!IsInitialized()) return {};
    return {animator->getFloat("Speed"), animator->getFloat("VelocityZ"), animator->getBool("IsJumping"),
            animator->getBool("IsClimbing"), animator->getFloat("ClimbSpeed")};
}
std::tuple<float, float, bool, bool, float, bool> CharacterAnimationController::GetCurrentParametersWithNearGround() {
    return std::tuple_cat(GetCurrentParameters(), std::tuple(IsInitialized() && animator->getBool("NearGround")));
}
std::vector<std::string> CharacterAnimationController::GetRequiredParameters() {
    // These names must stay the same as those in the setters and in the two getters above.
    return {"Speed", "VelocityZ", "IsJumping", "IsClimbing", "ClimbSpeed", "NearGround"};
}

} // namespace RiridAzaDuvu::Character::Animation
