#include "game/hub/scenes/ScreenTransition.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/Rect.h"

DESCRIBE(ScreenTransition) {
    NEEDED(_curtain, _cloth)
    FIELDS(_duration)
}

void ScreenTransition::SetProgress(float value) {
    _tween.kill();
    MoveTo(value);
}
void ScreenTransition::MoveTo(float value) {
    progress = clamp01(value);
    UpdateCurtain();
}
void ScreenTransition::SetInvert(bool invert) {
    isInverted = invert;
    UpdateCurtain();
}
void ScreenTransition::Play(float delay) {
    SetProgress(0);
    const float duration = isInverted ? _duration.y : _duration.x;
    _tween = tween(numberTo(this, 0, 1, duration, [this](float value) { MoveTo(value); }).ease(Ease::Linear));
    _tween.delay(delay).unscaled();
}
void ScreenTransition::HoldBack(float seconds) {
    if (!isInverted && progress <= 0) Play(seconds);
}

// It gathers speed while it falls, so that the eye still sees where it flies; then it swings past its place and back.
// It gives a little before it rises.
void ScreenTransition::UpdateCurtain() {
    constexpr float landing = 0.82f, swing = 0.05f; // parts of the way down, and of the cloth
    _curtain->setActive(!IsClear());
    float raised = 0;
    if (isInverted)
        raised = ease(Ease::InBack, progress);
    else if (const float way = progress / landing; way < 1)
        raised = 1 - way * way * way;
    else
        raised = -swing * std::sin((progress - landing) / (1 - landing) * pi);
    _cloth->setAnchoredY(raised * _cloth->size().y);
}
