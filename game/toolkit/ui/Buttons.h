// Buttons that shrink and change their colour under a finger, with all that lies on them.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Button.h"

namespace Jorrin::JorrinFramework::UI {

// What both kinds do with their pictures and texts.
class ButtonLook {
public:
    void Collect(SceneObject& button, Ref<SceneObject> visual); // the button's own picture keeps its colour
    void Scale(float multiplier);                               // of the size that it had at first
    void Recolor(const Color& color, float duration);

    static constexpr float HOVER_SCALE_MULTIPLIER = 0.95f, PRESS_SCALE_MULTIPLIER = 0.85f;
    static constexpr float ANIMATION_DURATION = 0.1f; // seconds

private:
    std::vector<Ref<Graphic>> _graphics;
    Ref<SceneObject> _visual;
    vec3 _normalScale{1};
    Color _color;
    Tween _scaling, _coloring;
};

// Can stay selected. A tap counts only while no other finger touches the screen.
class CustomButton : public Component,
                     public PointerEnterHandler,
                     public PointerExitHandler,
                     public PointerDownHandler,
                     public PointerUpHandler,
                     public PointerClickHandler {
    COMPONENT(CustomButton, Component)
public:
    SceneEvent onClick;

    void SetSelected(bool selected);

    // Given, and not called by the game yet
    void DisableButton(); // it hears nothing until it is enabled again
    void DisableButtonWithoutColorChange() { _isDisabled = true; }
    void EnableButton(); // in its normal colour, selected or not

private:
    enum class State { Normal, Hover, Pressed, Selected, Disabled };

    void onCreate() override { _look.Collect(object(), visual); }
    void onEnable() override;
    void onPointerEnter(const PointerEvent&) override { Answer(State::Hover); }
    void onPointerExit(const PointerEvent&) override { Answer(Rest()); }
    void onPointerDown(const PointerEvent&) override { Answer(State::Pressed); }
    void onPointerUp(const PointerEvent&) override { Answer(Rest()); }
    void onPointerClick(const PointerEvent&) override;
    State Rest() const { return _isSelected ? State::Selected : State::Normal; }
    void Answer(State state) {
        if (!_isDisabled) Show(state);
    }
    void Show(State state);

    Color normalColor, hoverColor{0.7f, 0.7f, 0.7f}, selectedColor{0, 1, 0}, disabledColor{0.4f, 0.4f, 0.4f};
    Ref<SceneObject> visual; // what shrinks
    ButtonLook _look;
    bool _isSelected = false, _isDisabled = false;
};

// A button like all others, in the colours that it has for its states.
class ScaleButton : public Button {
    COMPONENT(ScaleButton, Button)
    void onCreate() override { _look.Collect(object(), &object()); }
    void onFrame() override;

    ButtonLook _look;
    ButtonState _state = ButtonState::Normal;
};

} // namespace Jorrin::JorrinFramework::UI
