// Throws the player's character ahead, where the stick points.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

class Player;

class DashButton : public Component, public PointerDownHandler {
    COMPONENT(DashButton, Component)
    void onPointerDown(const PointerEvent&) override;

    Ref<Player> _player;
    float _speed = 16;      // metres a second, at first
    float _duration = 0.4f; // seconds
};
