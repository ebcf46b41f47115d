// Lanterns, fireflies and the moon: what stands below it is there as long as the stars are out.
#pragma once
#include "engine/scene/Component.h"

class AtNight : public Component {
    COMPONENT(AtNight, Component)
    void onFrame() override;
};
