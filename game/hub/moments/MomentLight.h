// Light behind somebody, as the player's eye sees him.
#pragma once
#include "engine/scene/Component.h"

class Billboard;

class MomentLight : public Component {
    COMPONENT(MomentLight, Component)
public:
    void Shine(vec3 middle, Color light, Color shade, float part); // from 0 to 1; without a light there is no shade

private:
    std::vector<Ref<Billboard>> _lights;
    Ref<Billboard> _shade; // behind them, for what is white itself
};
