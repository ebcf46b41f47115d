/*
 * Gives two kinds of button their animated size and tint through a shared ButtonLook. CustomButton
 * keeps its own flags and shows a state when told to, while ScaleButton compares its state with
 * the last one every frame. Collect has to run before Scale or Recolor, since it supplies what
 * they animate.
 */
#include "game/toolkit/ui/Buttons.h"

#include "engine/input/Input.h"
#include "engine/tween/TweenSteps.h"

namespace Jorrin::JorrinFramework::UI {

DESCRIBE(CustomButton) {
    NEEDED(visual)
    FIELDS(normalColor, hoverColor, selectedColor, disabledColor, onClick)
    OPERATIONS(SetSelected, DisableButton, DisableButtonWithoutColorChange, EnableButton)
    d.ignored("scrollView"); // the list that a button lies in follows a finger by itself
}
DESCRIBE(ScaleButton) {}

// ---- their look ----

void ButtonLook::Collect(SceneObject& button, Ref<SceneObject> visual) {
    _visual = visual;
    // A visual that is at zero scale just now would otherwise make every later size zero.
    if (visual->localScale() != vec3(0)) _normalScale = visual->localScale();
    for (const Ref<Graphic>& graphic : button.getAllBelow<Graphic>(true))
        if (&graphic->object() != &button) _graphics.push_back(graphic);
}

void ButtonLook::Scale(float multiplier) {
    _scaling.kill();
    // Measured from the remembered size, not the present one, so interrupted animations do not add
    // up.
    _scaling = tween(scaleTo(_visual, _normalScale * multiplier, ANIMATION_DURATION).ease(Ease::InOutQuad));
    _scaling.unscaled();
}

void ButtonLook::Recolor(const Color& color, float duration) {
    _coloring.kill();
    // The start colour is captured once, while _color follows the mix; a recolouring that is cut
    // short therefore goes on from the tint on screen.
    _coloring = tween(numberTo(_visual, 0, 1, duration, [this, from = _color, color](float part) {
        _color = mix(from, color, part);
        for (const Ref<Graphic>& graphic : _graphics)
            if (graphic) graphic->setTint(_color);
    }));
    _coloring.unscaled();
}

// ---- one that can stay selected ----

void CustomButton::onEnable() {
    // Disabled wins over selected when both hold.
    if (_isDisabled || _isSelected) Show(_isDisabled ? State::Disabled : State::Selected);
}
void CustomButton::Show(State state) {
    // The order must match State, which is the index; hover and pressed share a colour and differ
    // in size.
    const Color colors[] = {normalColor, hoverColor, hoverColor, selectedColor, disabledColor};
    _look.Recolor(colors[int(state)], ButtonLook::ANIMATION_DURATION);
    if (state == State::Disabled) return; // as large as it was
    _look.Scale(state == State::Hover     ? ButtonLook::HOVER_SCALE_MULTIPLIER
                : state == State::Pressed ? ButtonLook::PRESS_SCALE_MULTIPLIER
                                          : 1);
}
void CustomButton::onPointerClick(const PointerEvent&) {
    // A click counts with one touch or none, so a second finger on the screen suppresses it.
    if (!_isDisabled && Input::touches().size() <= 1) onClick();
}
void CustomButton::SetSelected(bool selected) {
    _isSelected = selected;
    Answer(Rest());
}
void CustomButton::DisableButton() {
    _isDisabled = true;
    Show(State::Disabled);
}
void CustomButton::EnableButton() {
    _isDisabled = false;
    Show(State::Normal);
}

// ---- one like all others ----

void ScaleButton::onFrame() {
    // Stores the new state and yields the old one, so an animation starts on a change and is not
    // restarted every frame.
    const ButtonState before = std::exchange(_state, state());
    if (_state == before) return;
    // A disabled button keeps the size it had; its colour still changes below.
    if (_state != ButtonState::Disabled)
        _look.Scale(_state == ButtonState::Highlighted ? ButtonLook::HOVER_SCALE_MULTIPLIER
                    : _state == ButtonState::Pressed   ? ButtonLook::PRESS_SCALE_MULTIPLIER
                                                       : 1);
    if (!colors()) return;
    const Color all[] = {colors()->normal, colors()->highlighted, colors()->pressed, colors()->selected,
                         colors()->disabled};
    // Indexed by ButtonState, so the list above must keep that order.
    const Color& now = all[int(_state)];
    const float m = colors()->multiplier;
    _look.Recolor({now.r * m, now.g * m, now.b * m, now.a * m}, colors()->fadeTime);
}

} // namespace Jorrin::JorrinFramework::UI
