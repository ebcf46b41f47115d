// Passes its touches on to a button, as long as a finger would reach that one: whoever touches the wheel means "Spin!".
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

class TouchesFor : public Component, public PointerDownHandler, public PointerUpHandler, public PointerClickHandler {
    COMPONENT(TouchesFor, Component)
    void onPointerDown(const PointerEvent& event) override;
    void onPointerUp(const PointerEvent& event) override;
    void onPointerClick(const PointerEvent& event) override;

    Ref<SceneObject> _button;
    bool _isPressed = false;
};
