// Near the bottom the player sees for a moment the hall that waits below him. Once a way down.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {

class ShaftView : public Component {
    COMPONENT(ShaftView, Component)
    void onCreate() override;
    void Feel(float depth);

    bool _hasSeen = false; // since he was on the lawn
};

} // namespace DiggerMode::Character
