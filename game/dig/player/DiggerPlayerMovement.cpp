#include "game/dig/player/DiggerPlayerMovement.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/FlyController.h"
#include "game/dig/player/input/IDiggerInputProvider.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DiggerPlayerMovement) {}

template<class T> Ref<T> DiggerPlayerMovement::Part(const std::string& name) const {
    Ref<T> part = get<T>();
    if (!part)
        logError(format("{0} component not found on {1}. DiggerPlayerMovement requires one.", name, object().name()));
    return part;
}

void DiggerPlayerMovement::onCreate() {
    motor = Part<DiggerCharacterMotor>("DiggerCharacterMotor");
    inputProvider = Part<IDiggerInputProvider>("IDiggerInputProvider");
    flyController = Part<FlyController>("FlyController");
}

void DiggerPlayerMovement::onFrame() {
    if (!motor || !inputProvider || !flyController) return;
    motor->Move(inputProvider->GetMovementInput(), true);
    const bool held = inputProvider->FlyHeld();
    if (held && !flyController->IsFlying() && flyController->CanFly())
        flyController->StartFlying();
    else if (!held && flyController->IsFlying())
        flyController->StopFlying();
}

} // namespace DiggerMode::Character::Movement
