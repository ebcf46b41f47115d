#include "game/dig/player/input/MobileDiggerInputProvider.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/player/input/DigClickHandler.h"
#include "game/dig/player/input/FlyButton.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(MobileDiggerInputProvider) { FIELDS(joystick, flyButton, digClickHandler) }

template<class T> static void seek(Ref<T>& control, const std::string& name) {
    if (!control) control = World::find<T>(true);
    if (!control) logError("Can't find " + name + " in Scene for MobileDiggerInputProvider");
}

void MobileDiggerInputProvider::onFirstFrame() {
    seek(joystick, "Joystick");
    seek(flyButton, "FlyButton");
    seek(digClickHandler, "DigClickHandler");
    if (flyButton) flyButton->flyAction.add(this, &Self::OnFlyButtonPressed);
    if (digClickHandler) digClickHandler->digAction.add(this, &Self::OnDigScreenClicked);
}

// Under an open window nobody walks or flies on, out of the shop he came to.
vec2 MobileDiggerInputProvider::GetMovementInput() const {
    return joystick && !PopupManager::Count() ? joystick->direction() : vec2(0);
}
bool MobileDiggerInputProvider::FlyHeld() const {
    return flyButton && flyButton->IsPressed() && !PopupManager::Count();
}

} // namespace DiggerMode::Character::Movement
