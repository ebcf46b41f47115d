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
void ScreenTransition::Play() {
    SetProgress(0);
    _tween = tween(numberTo(this, 0, 1, _duration, [this](float value) { MoveTo(value); }).ease(Ease::Linear));
    _tween.unscaled();
}

// It swings past its place and back, and gives a little before it rises.
void ScreenTransition::UpdateCurtain() {
    _curtain->setActive(!IsClear());
    float raised = isInverted ? ease(Ease::InBack, progress) : 1 - ease(Ease::OutBack, progress);
    _cloth->setAnchoredY(raised * _cloth->size().y);
}
