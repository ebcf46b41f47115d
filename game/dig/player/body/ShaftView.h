// On a long way down the player sees now and then for a moment where he is: his shaft, whom he races, and what still
// lies below him. Each once a way down.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {

struct DepthView {
    RECORD(DepthView)
    float from = 0.5f;  // part of the way down
    std::string moment; // that shows it
};

class ShaftView : public Component {
    COMPONENT(ShaftView, Component)
    void onCreate() override;
    void Feel(float depth);

    std::vector<DepthView> _views; // from above
    size_t _seen = 0;              // of them
};

} // namespace DiggerMode::Character
