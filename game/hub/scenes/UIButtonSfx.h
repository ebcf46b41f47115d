// The sound of the button on its object, as soon as it is touched. One that can't be pressed is silent.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "game/core/audio/AudioConfig.h"

class Button;

class UIButtonSfx : public Component, public PointerDownHandler {
    COMPONENT(UIButtonSfx, Component)
    void onPointerDown(const PointerEvent& event) override;

    Ref<AudioConfig> _sfxOnClick; // the game's usual click when not given
    Ref<AudioConfig> _sfxOff;     // of a switch, while this is seen:
    Ref<SceneObject> _on;
    int _tryCount = 0;
    Ref<Button> _button;
};
