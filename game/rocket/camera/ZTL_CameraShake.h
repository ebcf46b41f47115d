// Shakes the player's eye for a given time.
#pragma once
#include "engine/scene/Component.h"

class ZTL_CameraShake : public Component {
    COMPONENT(ZTL_CameraShake, Component)
public:
    void Shake(float intensity, float seconds);

    // Given, and not called by the game yet
    void SetAmplitude(float intensity); // until it is set to 0
};
