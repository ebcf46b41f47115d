/*
 * Joins a climber to the joystick and jump button on the screen. Both are settled on the first
 * frame; after that the stick is read whenever somebody asks, while a press only raises a flag
 * that JumpPressed takes down.
 */
#include "game/tower/climber/JoystickInputProvider.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/popups/PopupManager.h"

DESCRIBE(JumpButton) {}

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(JoystickInputProvider) { FIELDS(joystick, jumpButton) }

void JoystickInputProvider::onFirstFrame() {
    if (!joystick) joystick = World::find<Joystick>(true);
    if (!joystick) logError("There is no Joystick in the scene for " + object().name());
    if (!jumpButton) jumpButton = World::find<JumpButton>(true);
    if (!jumpButton) return logError("There is no JumpButton in the scene for " + object().name());
    jumpButton->jumpAction.add(this, &Self::OnJumpButtonPressed);
}

// Under an open window nobody walks on, out of the shop he came to.
vec2 JoystickInputProvider::GetMovementInput() const {
    // GetClimbInput reads y from here, so an open window stops climbing too.
    return joystick && !PopupManager::Count() ? joystick->direction() : vec2(0);
}

} // namespace RiridAzaDuvu::Character::Movement
