// Weather on the way up: every so many metres a climber comes through another shower, and with each climb another one
// comes first.
#pragma once
#include "engine/scene/Component.h"

class ParticleEffect;

class Showers : public Component {
    COMPONENT(Showers, Component)
    void onFirstFrame() override;
    void onFrame() override;
    Ref<ParticleEffect> ShowerAt(float height) const; // or none

    float _first = 28, _every = 60, _lasts = 32; // metres up the ladder

    std::vector<Ref<ParticleEffect>> showers; // all that stand below its object
    Ref<ParticleEffect> present;
    int climbs = 0;
};
