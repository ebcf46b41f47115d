// The more bubbles somebody carries, the higher he jumps.
#pragma once
#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::Chewing {

class JumpHeightCalculator : public Component {
    COMPONENT(JumpHeightCalculator, Component)
public:
    static int64_t HeightFor(int64_t bubbleCount);
    void SetJumpForce(int64_t bubbleCount) {
        characterManager->SetJumpForceToTargetHeight(float(HeightFor(bubbleCount)));
    }

private:
    Ref<PhysicsCharacterController::CharacterManager> characterManager;
};

} // namespace Game::Pelodrin::Chewing
