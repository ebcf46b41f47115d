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
    ButtonState now = state();
    if (!_target) _target = get<Graphic>();
    Ref<Shape> shape = refCast<Shape>(_target);
    if (shape) shape->setDisabled(!interactable());

    if (_colors && _target) {
        const Color all[] = {_colors->normal, _colors->highlighted, _colors->pressed, _colors->selected,
                             _colors->disabled};
        const Color& wanted = all[int(now)];
        // All but a hundredth of the way within the fade time, however long the frames are.
        float part = _colors->fadeTime > 0 ? 1 - std::exp(-4.6f * gameClock.unscaledDeltaTime / _colors->fadeTime) : 1;
        tint = mix(tint, wanted, part);
        float m = _colors->multiplier;
        _target->setTint({tint.r * m, tint.g * m, tint.b * m, tint.a});
    }

    if (float since = float(gameClock.unscaledTime - shakenSince); shakenSince >= 0 && since < 0.4f)
        spot.pose.origin += spot.pose.x * (18 * std::exp(-since / 0.09f) * std::sin(since * 8 * 2 * pi));

    if (!_squeezes) return;
    constexpr float inTime = 0.06f, outTime = 0.2f, smaller = 0.04f;
    bool pressed = now == ButtonState::Pressed;
    if (pressed != squeezed) {
        squeezed = pressed;
        squeezeFrom = squeeze;
        squeezeSince = gameClock.unscaledTime;
    }
    float since = float(gameClock.unscaledTime - squeezeSince);
    float way = pressed ? ease(Ease::OutQuad, clamp01(since / inTime)) : ease(Ease::OutBack, clamp01(since / outTime));
    float before = std::exchange(squeeze, glm::mix(squeezeFrom, pressed ? 1.0f : 0.0f, way));
    if (squeeze == 0 && before == 0) return;
    vec2 middle = spot.pose.point(spot.box.center());
    float scale = 1 - smaller * squeeze;
    spot.pose = {spot.pose.x * scale, spot.pose.y * scale, middle + (spot.pose.origin - middle) * scale};
    if (shape) shape->setPressed(clamp01(squeeze));
}
