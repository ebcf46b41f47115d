/*
 * Runs one number from its spawn back to the pool. SetReward writes the text and starts a single
 * sequence that grows, lifts, fades and shrinks it, and whose end despawns the object. As the
 * object is used again, each start first undoes what the last run left in scale and alpha.
 */
#include "game/dig/player/reward/DigRewardPopupWorldSpace.h"

#include "engine/base/Format.h"
#include "engine/ui/UiTweens.h"
#include "game/core/numbers/UtilsNumber.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DigRewardPopupWorldSpace) {
    FIELDS(rewardText, canvasGroup, rewardFormat, lifetime, moveDirection, moveDistance, moveEase, animateFade,
           fadeStartTime, fadeEase, scaleInStart, scaleOutEnd, scaleInDuration, scaleOutDuration, scaleInEase,
           scaleOutEase)
}

void DigRewardPopupWorldSpace::onCreate() {
    if (!rewardText) rewardText = object().getBelow<Text>(true);
    if (!canvasGroup) canvasGroup = object().getBelow<CanvasGroup>(true);
}

void DigRewardPopupWorldSpace::OnSpawn() {
    // A sequence still running would go on moving the object, and despawn it in the middle of its
    // new run.
    sequence.kill();
    object().setLocalScale(vec3(scaleInStart));
    if (canvasGroup) canvasGroup->setAlpha(1);
}

void DigRewardPopupWorldSpace::SetReward(double rewardAmount, float size) {
    if (rewardText) rewardText->setText(format(rewardFormat, UtilsNumber::Format(rewardAmount)));
    // The size goes to the group, because the object's own scale is animated below and would
    // overwrite it.
    if (canvasGroup) canvasGroup->object().setLocalScale(vec3(size));
    OnSpawn();
    PlayAnimation();
}

void DigRewardPopupWorldSpace::PlayAnimation() {
    // Only the direction counts, not its length: (0, 2, 0) with a distance of 1 rises 1 metre. A
    // zero vector can't be divided by its length, so it stays in place.
    const float way = glm::length(moveDirection);
    const vec3 rise = way > 0.00001f ? moveDirection / way * moveDistance : vec3(0);
    // The member hides the function of the same name, hence the colons.
    sequence = ::sequence();
    sequence.append(scaleTo(&object(), 1, scaleInDuration).ease(scaleInEase));
    // Starts from where the object is now, so it has to be placed before SetReward.
    sequence.join(moveTo(&object(), object().localPosition() + rise, lifetime).ease(moveEase));
    if (animateFade && canvasGroup)
        sequence.insert(fadeStartTime, fadeTo(canvasGroup, 0, std::max(0.f, lifetime - fadeStartTime)).ease(fadeEase));
    // With the defaults it grows until 0.2 s, shrinks from 1 to 1.3 s, and rises and fades until 2
    // s.
    sequence.insert(fadeStartTime, scaleTo(&object(), scaleOutEnd, scaleOutDuration).ease(scaleOutEase));
    sequence.endWith(this).onComplete([this] { SpawnPool::Despawn(&object()); });
}

} // namespace DiggerMode::Character::UI
