/*
 * Measures a rest and draws it as a slider, a percentage and a name. StartDigProgress resets the
 * clock and fades the panel in; onFrame adds game time until the share reaches 1, then fades the
 * panel out and raises OnDigProgressComplete. While isDigging is false, frames add no time, taps
 * don't wobble the bar and a stop does nothing.
 */
#include "game/dig/player/hud/DigProgressBar.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/UiTweens.h"
#include "game/dig/player/input/DigClickHandler.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DigProgressBar) {
    FIELDS(progressSlider, canvasGroup, percentageText, layerNameText, fadeInDuration, fadeOutDuration, restingText)
    OPERATIONS(StopDigProgress, SetFadeInDuration, SetFadeOutDuration)
}

void DigProgressBar::onCreate() {
    if (!progressSlider) progressSlider = get<Slider>();
    if (!canvasGroup) canvasGroup = get<CanvasGroup>();
    for (Ref<Text>* text : {&percentageText, &layerNameText})
        if (!*text) *text = object().getBelow<Text>(true);
    if (auto taps = World::find<DigClickHandler>(true)) taps->AddDigAction(this, &DigProgressBar::Wobble);
    // StartDigProgress sets the flag before it activates the object, so a panel first created by
    // that call mustn't hide itself again here.
    if (isDigging) return; // it was woken by its first start
    if (canvasGroup) canvasGroup->setAlpha(0);
    object().setActive(false);
}

float DigProgressBar::DigProgress() const {
    // A duration of 0 counts as full, so nothing is divided by it; 0.5 of 2 seconds gives 0.25.
    return !isDigging ? 0 : digDuration > 0 ? clamp01(currentDigTime / digDuration) : 1;
}

void DigProgressBar::StartDigProgress(float duration, const std::string& layerName) {
    if (std::exchange(isDigging, true)) return;
    digDuration = duration;
    currentDigTime = 0;
    SetLayerName(layerName);
    Show();
    object().setActive(true);
    Fade(1, fadeInDuration);
}

void DigProgressBar::StopDigProgress() {
    if (std::exchange(isDigging, false)) Fade(0, fadeOutDuration);
}

void DigProgressBar::onFrame() {
    if (!isDigging) return;
    currentDigTime += gameClock.deltaTime;
    // Drawn before the stop: once isDigging is false the progress reads 0, and the bar would miss
    // its 100%.
    Show();
    if (DigProgress() < 1) return;
    // Stopped first, so that a listener can start the next rest from the event; StartDigProgress
    // turns callers away while isDigging is set.
    StopDigProgress();
    OnDigProgressComplete();
}

void DigProgressBar::Show() {
    if (progressSlider) progressSlider->setValue(DigProgress());
    if (percentageText) percentageText->setText(format("{}%", int(std::nearbyint(DigProgress() * 100))));
}
void DigProgressBar::SetLayerName(const std::string& layerName) {
    if (layerNameText) layerNameText->setText(layerName);
}

void DigProgressBar::Wobble() {
    if (!isDigging || wobble.active()) return;
    SetLayerName(restingText);
    wobble = tween(punchScale(&object(), vec3(0.25f), 0.35f, 5));
    wobble.endWith(this);
}

void DigProgressBar::Fade(float alpha, float duration) {
    fade.kill();
    if (!canvasGroup) return;
    fade = tween(fadeTo(canvasGroup, alpha, duration).ease(Ease::Linear));
    fade.endWith(this).onComplete([this, alpha] { object().setActive(alpha > 0); });
}

} // namespace DiggerMode::Character::UI
