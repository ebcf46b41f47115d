/*
 * Turns the player's input into walking and flying, and hands calls for flying and digging on to
 * the parts on the same object. The parts are looked up on creation and listened to from the first
 * frame on; what they report goes out again as events of this component. DigMode_Static keeps who
 * the player is, so that he can be locked or asked for his footing without a reference to him.
 */
#include "game/dig/player/DiggerPlayerMovement.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/physics/CapsuleMover.h"
#include "game/dig/player/dig/DigController.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DiggerPlayerMovement) {
    FIELDS(canMove)
    OPERATIONS(SetCanMove, SetMovementLock, ClearMovementLock, StartFlying, StopFlying, StartDigging, StopDigging)
    d.ignored("enableAutoFly", "movementLockTime"); // he flies by his own wish, and never stands locked
}

// A missing part is logged and comes back null. Nothing stops there, so the methods below test a
// part before they use it.
template<class T> Ref<T> DiggerPlayerMovement::Part(const std::string& name, const std::string& wanted) const {
    Ref<T> part = get<T>();
    if (!part)
        logError(format("{0} component not found on {1}. {2} requires {3}.", name, object().name(), type().shortName,
                        wanted));
    return part;
}

void DiggerPlayerMovement::onCreate() {
    motor = Part<DiggerCharacterMotor>("DiggerCharacterMotor", "a DiggerCharacterMotor component");
    inputProvider = Part<IDiggerInputProvider>("IDiggerInputProvider", "an IDiggerInputProvider implementation");
    flyController = Part<Movement::FlyController>("FlyController", "a FlyController component");
    // The search goes by the interface; Tool() only fills in the message.
    digController = Part<IDigController>(Tool() + "Controller", "a " + Tool() + "Controller component");
}

void DiggerPlayerMovement::onFirstFrame() {
    if (CVK_Character::IsPlayer(object())) DigMode_Static::SetPlayer(get<CVK_Character>());
    if (flyController) {
        flyController->OnFlyStart.add(this, [this] { OnStartFly(), OnFlyingStateChanged(true); });
        flyController->OnFlyEnd.add(this, [this] { OnStopFly(), OnFlyingStateChanged(false); });
    }
    if (!digController) return;
    digController->OnDigStart.add(this, [this] { OnDiggingStateChanged(true); });
    digController->OnDigEnd.add(this, [this] { OnDiggingStateChanged(false); });
}

Ref<DigController> DiggerPlayerMovement::DigController() const { return get<Movement::DigController>(); }

// Both must allow it. A lock of 2 seconds set at time 10 holds up to and including 12; a new lock
// replaces the old one, even if it ends sooner.
bool DiggerPlayerMovement::CanMove() const { return canMove && gameClock.time > movementLockEndTime; }
void DiggerPlayerMovement::SetMovementLock(float seconds) { movementLockEndTime = gameClock.time + seconds; }

void DiggerPlayerMovement::StartFlying() {
    if (flyController) flyController->StartFlying();
}
void DiggerPlayerMovement::StopFlying() {
    if (flyController) flyController->StopFlying();
}
void DiggerPlayerMovement::StartDigging() {
    if (digController) digController->StartDigging();
}
void DiggerPlayerMovement::StopDigging() {
    if (digController) digController->StopDigging();
}

void DiggerPlayerMovement::onFrame() {
    // Under a lock the button isn't read either: letting go of it ends a flight only after the
    // lock.
    if (!motor || !inputProvider || !CanMove()) return;
    motor->Move(inputProvider->GetMovementInput(), true);
    const bool held = inputProvider->FlyHeld();
    // Without asking IsFlying, a held button would start the flight anew each frame, from half
    // speed.
    if (held && !IsFlying() && CanFly()) StartFlying();
    if (!held && IsFlying()) StopFlying();
}

} // namespace DiggerMode::Character::Movement

void DigMode_Static::SetPlayer(const Ref<CVK_Character>& player) {
    TessarPlayer = player;
    PlayerController = player ? player->get<CapsuleMover>() : nullptr;
}
void DigMode_Static::SetLockPlayer(bool locked) {
    using DiggerMode::Character::Movement::DiggerPlayerMovement;
    // Touches only canMove; a timed lock runs on beside it.
    if (auto movement = TessarPlayer ? TessarPlayer->get<DiggerPlayerMovement>() : nullptr)
        movement->SetCanMove(!locked);
}
bool DigMode_Static::IsStableOnGround() { return !PlayerController || PlayerController->grounded(); }
