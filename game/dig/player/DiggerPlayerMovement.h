// Lets the player walk and fly. Digging has a way of its own: DigControllerCooldownIntegration.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character::Movement {

class DiggerCharacterMotor;
class FlyController;
class IDiggerInputProvider;

class DiggerPlayerMovement : public Component {
    COMPONENT(DiggerPlayerMovement, Component)
public:
    void SetCanMove(bool can) { canMove = can; }
    // For some seconds stick and jetpack do nothing; a flight under way goes on.
    void SetMovementLock(float seconds);
    void ClearMovementLock() { movementLockEndTime = -1; }
    bool CanMove() const;

private:
    void onCreate() override;
    void onFrame() override;
    template<class T> Ref<T> Part(const std::string& name) const;

    bool canMove = true;
    double movementLockEndTime = -1;
    Ref<DiggerCharacterMotor> motor;
    Ref<IDiggerInputProvider> inputProvider;
    Ref<FlyController> flyController;
};

} // namespace DiggerMode::Character::Movement
