#include "game/hub/scenes/ScreenTransition.h"

#include "engine/tween/TweenSteps.h"

DESCRIBE(ScreenTransition) { FIELDS(_duration, _cover) }

void ScreenTransition::SetProgress(float value) {
    _tween.kill();
    MoveTo(value);
}
void ScreenTransition::MoveTo(float value) {
    progress = clamp01(value);
    UpdateCover();
}
void ScreenTransition::SetInvert(bool invert) {
    isInverted = invert;
    UpdateCover();
}
void ScreenTransition::Play() {
    SetProgress(0);
    _tween = tween(numberTo(this, 0, 1, _duration, [this](float value) { MoveTo(value); }).ease(Ease::InOutSine));
    _tween.unscaled();
}

void ScreenTransition::UpdateCover() {
    if (!_cover) return;
    float alpha = isInverted ? 1 - progress : progress;
    _cover->setAlpha(alpha);
    _cover->object().setActive(alpha > 0);
}
