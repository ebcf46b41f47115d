/*
 * Turns touches into clicks and into the looks of a button. The pointer handlers only note
 * `inside` and `down`; apply() takes from the spot whether the groups allow touches, works out the
 * state, and then tints, shakes and squeezes. Shake and squeeze change the spot's pose, not the
 * Rect, so the layout stays as it is. A click relies on the permission that the last apply() has
 * noted.
 */
#include "engine/ui/elements/Button.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/ui/Rect.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/pointer/Pointers.h"

DESCRIBE(ButtonColors) { FIELDS(normal, highlighted, pressed, selected, disabled, multiplier, fadeTime) }
DESCRIBE(Button) {
    FIELDS(_onClick, _interactable, _squeezes, _colors, _target)
    OPERATIONS(interactable, setInteractable)
}

Event<Ref<Button>> Button::anyClicked;

void Button::setInteractable(bool interactable) { _interactable = interactable; }

ButtonState Button::state() const {
    // The order matters: disabled beats everything, and a finger that has slid off while still
    // down no longer counts as pressing.
    if (!interactable() || !groupsAllow) return ButtonState::Disabled;
    if (down && inside) return ButtonState::Pressed;
    if (inside) return ButtonState::Highlighted;
    return Pointers::selected() == Ref<SceneObject>(&object()) ? ButtonState::Selected : ButtonState::Normal;
}

void Button::shakeHead() { shakenSince = gameClock.unscaledTime; }

void Button::onPointerClick(const PointerEvent&) {
    if (!interactable() || !groupsAllow) return;
    anyClicked(this);
    _onClick();
}

void Button::apply(Spot& spot, std::vector<ClipShape>&) {
    groupsAllow = spot.interactable;
    const ButtonState now = state();
    if (!_target) _target = get<Graphic>();
    // Only the button's own switch changes the candy; a group that forbids touches shows just in
    // the state's colour.
    if (auto shape = refCast<Shape>(_target)) shape->setDisabled(!interactable());
    if (_colors && _target) fadeTo(now);
    // Eight swings a second, 18 units wide at first and dying away quickly. After 0.4 s about 0.2
    // units are left, so the end isn't seen as a jump. A start of -1 means it was never shaken.
    if (float since = float(gameClock.unscaledTime - shakenSince); shakenSince >= 0 && since < 0.4f)
        spot.pose.origin += spot.pose.x * (18 * std::exp(-since / 0.09f) * std::sin(since * 8 * 2 * pi));
    if (_squeezes) press(spot, now == ButtonState::Pressed);
}

void Button::fadeTo(ButtonState state) {
    // In the order of ButtonState, whose number picks the colour.
    const Color all[] = {_colors->normal, _colors->highlighted, _colors->pressed, _colors->selected, _colors->disabled};
    // All but a hundredth of the way within the fade time, however long the frames are.
    const float time = _colors->fadeTime,
                part = time > 0 ? 1 - std::exp(-4.6f * gameClock.unscaledDeltaTime / time) : 1;
    // With a fade time of 0.1 s, a frame of 0.05 s goes 0.9 of the way that is left.
    tint = mix(tint, all[int(state)], part);
    const float m = _colors->multiplier;
    _target->setTint({tint.r * m, tint.g * m, tint.b * m, tint.a});
}

void Button::press(Spot& spot, bool pressed) {
    constexpr float inTime = 0.06f, outTime = 0.2f, smaller = 0.04f;
    // A change starts from wherever the squeeze is now, so a quick tap that is let go halfway
    // doesn't jump.
    if (pressed != squeezed) {
        squeezed = pressed;
        squeezeFrom = squeeze;
        squeezeSince = gameClock.unscaledTime;
    }
    const float since = float(gameClock.unscaledTime - squeezeSince);
    const float way =
        pressed ? ease(Ease::OutQuad, clamp01(since / inTime)) : ease(Ease::OutBack, clamp01(since / outTime));
    const float before = std::exchange(squeeze, glm::mix(squeezeFrom, pressed ? 1.0f : 0.0f, way));
    // The value before counts too: the step that arrives at 0 still has to go through, or the
    // shape would stay a little sunk in.
    if (squeeze == 0 && before == 0) return;
    const vec2 middle = spot.pose.point(spot.box.center());
    const float scale = 1 - smaller * squeeze;
    // Shrinks about the middle of the box, to 0.96 when fully pressed. OutBack overshoots on
    // release, so the button gets slightly larger than normal for a moment; the shape's own
    // pressed value is clamped against that.
    spot.pose = {spot.pose.x * scale, spot.pose.y * scale, middle + (spot.pose.origin - middle) * scale};
    if (auto shape = refCast<Shape>(_target)) shape->setPressed(clamp01(squeeze));
}
