// The hand at the way home. From where the trip was worth it a newcomer sees it early, once in each layer; near the
// bottom the cup is worth more than anything at home.
#pragma once
#include "game/dig/player/dig/DepthTracker.h"
#include "game/hub/lessons/HandHint.h"

namespace DiggerMode::Character::UI {

class HomeHint : public HandHint {
    COMPONENT(HomeHint, HandHint)
    void onFirstFrame() override;
    void onAfterFrame() override;
    bool IsTime() const override;
    float Patience() const override;
    float WayDown() const; // 0 to 1, at the bottom

    Ref<Movement::DepthTracker> _depth;
    float _shown = 0; // seconds, since he left the lawn
};

} // namespace DiggerMode::Character::UI
