/*
 * Gathers what the screen's controls say until the digger asks for it. Button and taps call in and
 * set flags, which FlyPressed and DigPressed take and clear; the joystick is read at each question
 * instead. The first frame sends the controls through the same setters that exchange them later,
 * so seeking and listening are done in one place.
 */
#include "game/dig/player/input/MobileDiggerInputProvider.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/player/input/DigClickHandler.h"
#include "game/dig/player/input/FlyButton.h"
#include "game/hub/moments/Moment.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(MobileDiggerInputProvider) {
    FIELDS(joystick, flyButton, digClickHandler)
    OPERATIONS(OnFlyButtonPressed, OnFlyButtonReleased, OnDigScreenClicked)
}

void MobileDiggerInputProvider::TellMissing(const std::string& control) const {
    logError("Can't find " + control + " in Scene for MobileDiggerInputProvider");
}
template<class T> void MobileDiggerInputProvider::Seek(Ref<T>& control, const std::string& name) const {
    // What content has named, or a setter was given, is kept; the scene is searched for an empty
    // one.
    if (!control) control = World::find<T>(true);
    if (!control) TellMissing(name);
}

void MobileDiggerInputProvider::onFirstFrame() {
    Seek(joystick, "Joystick");
    // The field goes to its own setter, which fills it if it is empty and begins to listen.
    SetFlyButton(flyButton);
    SetDigClickHandler(digClickHandler);
}

void MobileDiggerInputProvider::SetFlyButton(Ref<UI::FlyButton> control) {
    // The old button must be let go before the field changes, or it would go on setting the flags
    // here.
    if (flyButton) {
        flyButton->RemoveFlyAction(this, &Self::OnFlyButtonPressed);
        flyButton->RemoveFlyReleaseAction(this, &Self::OnFlyButtonReleased);
    }
    flyButton = control;
    // So null doesn't take the button away: it asks for the one in the scene.
    Seek(flyButton, "FlyButton");
    if (!flyButton) return;
    flyButton->AddFlyAction(this, &Self::OnFlyButtonPressed);
    flyButton->AddFlyReleaseAction(this, &Self::OnFlyButtonReleased);
}

void MobileDiggerInputProvider::SetDigClickHandler(Ref<DigClickHandler> control) {
    if (digClickHandler) digClickHandler->RemoveDigAction(this, &Self::OnDigScreenClicked);
    digClickHandler = control;
    Seek(digClickHandler, "DigClickHandler");
    if (digClickHandler) digClickHandler->AddDigAction(this, &Self::OnDigScreenClicked);
}

bool MobileDiggerInputProvider::IsSeen() { return !Moment::isEyeAway(); }

// Under an open window nobody walks or flies on, out of the shop he came to.
vec2 MobileDiggerInputProvider::GetMovementInput() const {
    return joystick && !PopupManager::Count() && IsSeen() ? joystick->direction() : vec2(0);
}
// The flag itself stays set under a window: if the finger is still down when that closes, he flies
// on without a new press.
bool MobileDiggerInputProvider::FlyHeld() const { return flyHeld && !PopupManager::Count() && IsSeen(); }

vec2 MobileDiggerInputProvider::GetDigInputPosition() const { return Interface::screenSize() / 2.f; }

} // namespace DiggerMode::Character::Movement
