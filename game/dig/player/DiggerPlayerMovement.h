// Lets the player walk and fly. Digging has a way of its own: DigControllerCooldownIntegration.
#pragma once
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/FlyController.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/dig/player/input/IDiggerInputProvider.h"
#include "game/dig/scene/CVK_Character.h"

namespace DiggerMode::Character::Movement {

class DigController;

class DiggerPlayerMovement : public Component {
    COMPONENT(DiggerPlayerMovement, Component)
public:
    Event<bool> OnFlyingStateChanged, OnDiggingStateChanged; // whether he does now
    Event<> OnStartFly, OnStopFly;

    bool CanMove() const;
    void SetCanMove(bool allowed) { canMove = allowed; }
    // So long stick and jetpack button do nothing; a flight goes on.
    void SetMovementLock(float seconds);

    // What the parts know and do, for those who have only this one.
    bool IsFlying() const { return flyController && flyController->IsFlying(); }
    bool CanFly() const { return flyController && flyController->CanFly(); }
    void StartFlying();
    void StopFlying();
    bool IsDigging() const { return digController && digController->IsDigging(); }
    void StartDigging();
    void StopDigging();

    // Given, and not called by the game yet
    Ref<IDiggerInputProvider> InputProvider() const { return inputProvider; }
    float GetFlyEnergy() const { return flyController ? flyController->CurrentFlyEnergy() : 0; }
    float GetFlyEnergyPercentage() const { return flyController ? flyController->EnergyPercentage() : 0; }
    void ClearMovementLock() { movementLockEndTime = -1; }
    Ref<DiggerCharacterMotor> Motor() const { return motor; }
    Ref<Movement::FlyController> FlyController() const { return flyController; }
    Ref<Movement::DigController> DigController() const; // none for who throws bombs
    bool IsGrounded() const { return motor && motor->IsGrounded(); }
    bool IsMoving() const { return motor && motor->IsMoving(); }
    bool IsFastFalling() const { return motor && motor->IsFastFalling(); }
    float GetCurrentSpeed() const { return motor ? motor->CurrentMoveSpeed() : 0; }
    vec3 GetVelocity() const { return motor ? motor->Velocity() : vec3(0); }

protected:
    virtual std::string Tool() const { return "Dig"; } // what his controller is called after

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    template<class T> Ref<T> Part(const std::string& name, const std::string& wanted) const;

    bool canMove = true;
    double movementLockEndTime = -1; // game time

    Ref<DiggerCharacterMotor> motor;
    Ref<IDiggerInputProvider> inputProvider;
    Ref<Movement::FlyController> flyController;
    Ref<IDigController> digController;
};

} // namespace DiggerMode::Character::Movement

class CapsuleMover;
namespace DigMode_Static {
inline Ref<CVK_Character> TessarPlayer;    // who digs or throws for the player, while a world is open
inline Ref<CapsuleMover> PlayerController; // what moves him
void SetPlayer(const Ref<CVK_Character>& player);
void SetLockPlayer(bool locked); // he only stands
bool IsStableOnGround();         // the same as long as there is nobody
} // namespace DigMode_Static
