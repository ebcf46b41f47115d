// A finger that is drawn over the screen turns the view.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

class CameraDrag : public Component, public DragHandler {
    COMPONENT(CameraDrag, Component)
public:
    float sensitivity = 1; // times its speed

protected:
    void onDrag(const PointerEvent& event) override;

private:
    vec2 _speed{180, 1.5f}; // degrees round the player, and parts up and down, for the height of the screen
};
