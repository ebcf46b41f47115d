// Hands a touch on to what lies behind: for pictures that cover the whole screen.
// Given, and not called by the game yet
#pragma once
#include <map>

#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

class UI_PassThroughPointer : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(UI_PassThroughPointer, Component)
    void onPointerDown(const PointerEvent& event) override;
    void onPointerUp(const PointerEvent& event) override;
    Ref<SceneObject> Behind(const PointerEvent& event) const;

    std::map<int, Ref<SceneObject>> _lastPressedObject; // by finger
};
