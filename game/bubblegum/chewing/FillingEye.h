// Looks at somebody who stands and fills his balloon, from one sight to the next.
#pragma once
#include "game/bubblegum/character/ThirdPersonCameraController.h"

namespace Game::Pelodrin::Chewing {

class FillingEye : public Component {
    COMPONENT(FillingEye, Component)
public:
    void Chew(); // or he tries to

private:
    void onFirstFrame() override { _eye = get<PhysicsCharacterController::ThirdPersonCameraController>(); }
    void onFrame() override;
    PhysicsCharacterController::EyeView At(float percent) const;

    Ref<PhysicsCharacterController::CharacterManager> hero;
    // By percent of what his storage holds; others each time, in turn.
    std::vector<std::map<int, PhysicsCharacterController::EyeView>> sights;

    Ref<PhysicsCharacterController::ThirdPersonCameraController> _eye;
    double _chewedAt = -INFINITY;     // game time, if he hasn't moved since
    float _percent = 0, _filling = 0; // as it is shown, and its change a second
    float _part = 0;                  // of these views
    size_t _fills = 0;                // that it has watched
};

} // namespace Game::Pelodrin::Chewing
