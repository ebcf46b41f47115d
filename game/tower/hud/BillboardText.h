// Faces the player's eye, or another one.
#pragma once
#include "engine/render/world/Camera.h"

class BillboardText : public Component {
    COMPONENT(BillboardText, Component)
public:
    // Given, and not called by the game yet
    void SetTargetCamera(Ref<Camera> camera) { targetCamera = camera; }

private:
    void onAfterFrame() override;

    bool useMainCamera = true;
    Ref<Camera> targetCamera;
    bool lockAxisY = true; // stays upright
};
