/*
 * Polls the chewing logic each frame and moves a slider after its cooldown. While a tween runs
 * nothing new is begun, so the bar climbs in stretches of animationDuration, each towards the
 * progress read at its start. The container is shown as soon as a cooldown is seen, but only a
 * finished climb to 1 hides it.
 */
#include "game/bubblegum/chewing/ChewingCooldownUIUpdater.h"

#include "engine/tween/TweenSteps.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(ChewingCooldownUIUpdater) {
    NEEDED(cooldownProgressBar, cooldownUIContainer, chewingGumGameLogic)
    FIELDS(animationDuration, animationEase)
    d.ignored("debugCooldown"); // lines in the log
}

void ChewingCooldownUIUpdater::onFirstFrame() {
    cooldownProgressBar->setRange(0, 1);
    cooldownProgressBar->setValue(1);
}

void ChewingCooldownUIUpdater::onFrame() {
    bool onCooldown = !chewingGumGameLogic->IsCoolDownReady();
    if (onCooldown) cooldownUIContainer->setActive(true);
    if (!_progressTween.active()) AnimateTo(onCooldown ? chewingGumGameLogic->GetCooldownProgress() : 1);
}

// Falls at once, and climbs softly.
void ChewingCooldownUIUpdater::AnimateTo(float progress) {
    float from = cooldownProgressBar->value();
    if (progress <= from) return cooldownProgressBar->setValue(progress);
    _progressTween = tween(numberTo(this, from, progress, animationDuration, [this](float value) {
                               cooldownProgressBar->setValue(value);
                           }).ease(animationEase));
    _progressTween.onComplete([this, progress] {
        // A new chew may have begun during the climb, so the cooldown is asked again before
        // hiding.
        if (progress >= 1 && chewingGumGameLogic->IsCoolDownReady()) cooldownUIContainer->setActive(false);
    });
}

} // namespace Game::Pelodrin::Chewing
