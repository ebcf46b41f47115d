// Brings its object back to where the scene has it, as soon as a minigame has put it elsewhere.
#pragma once
#include "engine/scene/Component.h"

class StartsHere : public Component {
    COMPONENT(StartsHere, Component)
    void onCreate() override { _place = object().position(); }
    void onFrame() override;
    vec3 _place{0};
};
