// A key of the keyboard that presses its button as a finger does, and only where a finger would reach it.
#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Component.h"

class ButtonKey : public Component {
    COMPONENT(ButtonKey, Component)
    void onFrame() override;
    void onDisable() override { Release(true); }
    void Release(bool cancelled);

    Key _key = Key::None;
    bool _isPressed = false;
};
