// Half-way down the player sees for a moment where he is: his shaft, whom he races, and what still lies buried. Once
// each way down.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {

class ShaftView : public Component {
    COMPONENT(ShaftView, Component)
    void onCreate() override;
    void Feel(float depth);

    bool wasSeen = false;
};

} // namespace DiggerMode::Character
