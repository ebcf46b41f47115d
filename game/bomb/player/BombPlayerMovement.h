// Lets the player walk and fly. Throws have a way of their own: BombControllerCooldownIntegration.
#pragma once
#include "game/bomb/player/BombController.h"
#include "game/dig/player/DiggerPlayerMovement.h"

namespace BombMode::Character::Movement {

class BombPlayerMovement : public DiggerMode::Character::Movement::DiggerPlayerMovement {
    COMPONENT(BombPlayerMovement, DiggerPlayerMovement)
public:
    // Given, and not called by the game yet
    Event<bool>& OnThrowingStateChanged = OnDiggingStateChanged;
    bool IsThrowing() const { return IsDigging(); }
    void StartThrowing() { StartDigging(); }
    void StopThrowing() { StopDigging(); }
    Ref<Movement::BombController> BombController() const { return get<Movement::BombController>(); }

private:
    std::string Tool() const override { return "Bomb"; }
};

} // namespace BombMode::Character::Movement
