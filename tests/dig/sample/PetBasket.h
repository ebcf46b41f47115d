// Gives the player pets as soon as a scene begins.
#pragma once
#include "engine/scene/Component.h"

class PetBasket : public Component {
    COMPONENT(PetBasket, Component)
    void onCreate() override;
    std::vector<std::string> _pets; // ids of their kinds
    int _times = 1;
};
