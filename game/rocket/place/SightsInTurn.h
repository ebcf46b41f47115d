// Sights of the sky that change places with each flight: whoever gets as high as before meets somebody else there.
#pragma once
#include "engine/scene/Component.h"

class SightsInTurn : public Component {
    COMPONENT(SightsInTurn, Component)
    void onCreate() override;
    void ChangePlaces();

    std::vector<Ref<SceneObject>> _sights; // from low to high
};
