// Shows whoever flies with his jetpack where he comes down. The model beside this component lies there.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {

namespace Movement {
class DiggerCharacterMotor;
}

class LandingSpot : public Component {
    COMPONENT(LandingSpot, Component)
public:
    float Height() const { return height; } // metres from it to his soles; 0 while he stands

private:
    void onCreate() override;
    void onAfterFrame() override;

    Ref<Movement::DiggerCharacterMotor> motor; // above this
    float height = 0;
    bool flies = false; // until he has landed; who falls into his own hole knows where he comes down
};

} // namespace DiggerMode::Character
