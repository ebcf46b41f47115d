// The hand at the jetpack: it comes when a newcomer has pushed against the wall of his hole for a while.
#pragma once
#include "game/hub/lessons/HandHint.h"

namespace DiggerMode::Character {
namespace Movement {
class DepthTracker;
class DiggerCharacterMotor;
class IDigController;
} // namespace Movement

namespace UI {

class FlyHint : public HandHint {
    COMPONENT(FlyHint, HandHint)
    void onFirstFrame() override;
    void onAfterFrame() override;
    bool IsTime() const override { return _shows > 0; }

    Ref<Movement::DiggerCharacterMotor> _motor;
    Ref<Movement::IDigController> _tool;
    Ref<Movement::DepthTracker> _depth;
    float _shows = 0; // seconds that are left
};

} // namespace UI
} // namespace DiggerMode::Character
