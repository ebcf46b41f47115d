/*
 * Wears a climber out by the metres he gains, not by the time it takes, and slows him through the
 * ClimbController's multiplier. A climb's start and end make him fresh. While he climbs, each
 * frame either compares his height with where he was last fresh or, once he is tired, slows him
 * and counts how long he hangs still. The heights carry what he has climbed over from one rest to
 * the next.
 */
#include "game/tower/climber/ClimbFatigueSystem.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(ClimbFatigueSystem) {
    FIELDS(fatigueTime, heavyFatigueMultiplier, lightFatigueSpeedMultiplier, heavyFatigueMinSpeedMultiplier,
           lightFatigueTransitionTime, heavyFatigueTransitionTime, recoveryTime)
    OPERATIONS(CurrentFatigueLevel, SetFatigueImmunity, SetRecoveryTime)
}

void ClimbFatigueSystem::onCreate() {
    climbController = get<ClimbController>();
    if (!climbController) return logError("ClimbFatigueSystem requires a ClimbController on " + object().name());
    climbController->OnClimbStart.add(this, [this] { Begin(object().position().y); });
    climbController->OnClimbEnd.add(this, [this] {
        if (level != FatigueLevel::None) UINotificationText::Hide(); // he needs no rest in the air
        Begin(object().position().y);
    });
}

void ClimbFatigueSystem::Begin(float height) {
    freshHeight = height;
    climbController->SetSpeedMultiplier(1);
    SetLevel(FatigueLevel::None);
}
void ClimbFatigueSystem::SetLevel(FatigueLevel now) {
    if (std::exchange(level, now) != now) OnFatigueLevelChanged(now);
}

bool ClimbFatigueSystem::IsFatigueImmune() const { return gameClock.time < immunityEndTime; }
void ClimbFatigueSystem::SetFatigueImmunity(float seconds) {
    immunityEndTime = gameClock.time + seconds;
    // If he was tired, the count goes on from where he grew tired, so metres gained since then
    // aren't forgiven.
    Begin(level == FatigueLevel::None ? object().position().y : tiredHeight);
}

bool ClimbFatigueSystem::IsFarAbove(float height) const {
    return object().position().y - height >= climbController->BaseCalculatedSpeed() * fatigueTime;
}
bool ClimbFatigueSystem::NeedsMoreRest() const { return !IsFatigueImmune() && IsFarAbove(freshHeight); }
float ClimbFatigueSystem::RestProgress() const {
    if (!IsRecovering()) return 0;
    // With rests of 3 seconds and two needed, after 1 second left is 3 - 1 + 3 and progress 1 / 6.
    // When the second rest begins, stillSeconds is 0 again but restSeconds about 3, so progress
    // goes on from a half and doesn't fall back.
    const float left = recoveryTime - stillSeconds + (IsFarAbove(tiredHeight) ? recoveryTime : 0);
    return clamp01(restSeconds / (restSeconds + left));
}

void ClimbFatigueSystem::onFrame() {
    if (!climbController || !climbController->IsClimbing()) return;
    restSeconds = climbController->IsActivelyClimbing() ? 0 : restSeconds + gameClock.deltaTime;
    if (level != FatigueLevel::None) {
        // Slowing comes first: after Recover it would undo the multiplier of 1 that a finished
        // rest sets.
        SlowDown();
        return Recover();
    }
    if (IsFatigueImmune()) return;
    const float way = object().position().y - freshHeight,
                enough = climbController->BaseCalculatedSpeed() * fatigueTime;
    // At a base speed of 3 he tires after 15 metres, heavily from 30. Heavy is reached only if the
    // way is already that long at this check, as after immunity or a long climb while tired.
    if (way >= enough) Tire(way >= enough * heavyFatigueMultiplier ? FatigueLevel::Heavy : FatigueLevel::Light);
}

float ClimbFatigueSystem::CurrentSpeedMultiplier() const {
    return climbController ? climbController->CurrentSpeedMultiplier() : 1;
}
void ClimbFatigueSystem::SetFatigueTime(float time, float heavyMultiplier) {
    fatigueTime = std::max(0.1f, time);
    heavyFatigueMultiplier = std::max(1.1f, heavyMultiplier);
}
void ClimbFatigueSystem::SetSpeedParameters(float light, float heavyMin, float lightTime, float heavyTime) {
    lightFatigueSpeedMultiplier = clamp01(light);
    heavyFatigueMinSpeedMultiplier = clamp01(heavyMin);
    lightFatigueTransitionTime = std::max(0.1f, lightTime);
    heavyFatigueTransitionTime = std::max(0.1f, heavyTime);
}

void ClimbFatigueSystem::Tire(FatigueLevel now) {
    tiredHeight = object().position().y;
    tiredSeconds = stillSeconds = 0;
    if (climbController->IsActivelyClimbing()) UINotificationText::Push("YOU ARE GETTING TIRED!");
    SetLevel(now);
}

static void say(std::string_view words) {
    if (!::PopupManager::Count()) UINotificationText::Push(words); // none behind a window's
}

void ClimbFatigueSystem::SlowDown() {
    const bool isLight = level == FatigueLevel::Light;
    const float slowest = isLight ? lightFatigueSpeedMultiplier : heavyFatigueMinSpeedMultiplier;
    const float duration = isLight ? lightFatigueTransitionTime : heavyFatigueTransitionTime;
    // Taken before the time is added, so the frame that reaches the duration still sets the final
    // speed, and the message comes at most once.
    const bool wasSlow = tiredSeconds >= duration;
    tiredSeconds += gameClock.deltaTime;
    if (wasSlow) return;
    climbController->SetSpeedMultiplier(lerp(1.f, slowest, std::min(1.f, tiredSeconds / duration)));
    if (tiredSeconds >= duration && climbController->IsActivelyClimbing())
        say(format("YOU NEED TO REST FOR {0} SECONDS!", recoveryTime));
}

void ClimbFatigueSystem::Recover() {
    stillSeconds = climbController->IsActivelyClimbing() ? 0 : stillSeconds + gameClock.deltaTime;
    if (stillSeconds < recoveryTime) return;
    // He is fresh from where he grew tired, not from here: tired at 15 metres and now at 25, he
    // has used 10 of his next 15; at 32 he tires again in the next frame.
    Begin(tiredHeight);
    if (!NeedsMoreRest()) say("YOU FEEL RESTED!"); // after a long way he rests twice
}

} // namespace RiridAzaDuvu::Character::Movement
