#include "game/dig/player/hud/DigProgressBar.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/UiTweens.h"
#include "game/dig/player/input/DigClickHandler.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DigProgressBar) {
    NEEDED(progressSlider, canvasGroup, percentageText, layerNameText)
    FIELDS(fadeInDuration, fadeOutDuration, restingText)
}

void DigProgressBar::onCreate() {
    if (auto taps = World::find<DigClickHandler>(true)) taps->AddDigAction(this, &DigProgressBar::Wobble);
    if (isDigging) return; // it was woken by its first start
    canvasGroup->setAlpha(0);
    object().setActive(false);
}

float DigProgressBar::DigProgress() const {
    return !isDigging ? 0 : digDuration > 0 ? clamp01(currentDigTime / digDuration) : 1;
}

void DigProgressBar::StartDigProgress(float duration, const std::string& layerName) {
    if (std::exchange(isDigging, true)) return;
    digDuration = duration;
    currentDigTime = 0;
    SetLayerName(layerName);
    Show();
    fade.kill();
    object().setActive(true);
    fade = tween(fadeTo(canvasGroup, 1, fadeInDuration).ease(Ease::Linear));
}

void DigProgressBar::StopDigProgress() {
    if (std::exchange(isDigging, false)) FadeAway();
}

void DigProgressBar::onFrame() {
    if (!isDigging) return;
    currentDigTime += gameClock.deltaTime;
    Show();
    if (DigProgress() < 1) return;
    StopDigProgress();
    OnDigProgressComplete();
}

void DigProgressBar::Show() {
    progressSlider->setValue(DigProgress());
    percentageText->setText(format("{}%", int(std::nearbyint(DigProgress() * 100))));
}

void DigProgressBar::Wobble() {
    if (!isDigging || wobble.active()) return;
    layerNameText->setText(restingText);
    wobble = tween(punchScale(&object(), vec3(0.25f), 0.35f, 5));
    wobble.endWith(this);
}

void DigProgressBar::FadeAway() {
    fade.kill();
    fade = tween(fadeTo(canvasGroup, 0, fadeOutDuration).ease(Ease::Linear));
    fade.endWith(this).onComplete([this] { object().setActive(false); });
}

} // namespace DiggerMode::Character::UI
