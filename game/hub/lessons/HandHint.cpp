#include "game/hub/lessons/HandHint.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/storage/Preferences.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/moments/Moment.h"

DESCRIBE(HandHint) {
    NEEDED(_lesson, _hand)
    FIELDS(_patience)
    OPERATIONS(Learned, Show)
}

void HandHint::Learned() {
    preferences().setInt(Key(), 1);
    object().setActive(false);
}

void HandHint::Show() {
    if (!preferences().getInt(Key())) object().setActive(true);
}

void HandHint::onFirstFrame() {
    _button = object().getAbove<Button>();
    _hand->setActive(false);
    if (preferences().getInt(Key())) object().setActive(false);
}

void HandHint::onFrame() {
    if (_button->state() == ButtonState::Pressed) return Learned();
    const bool isBusy = !Input::touches().empty() || Input::axis("Horizontal") != 0 || Input::axis("Vertical") != 0;
    _idle = isBusy || PopupManager::Count() || Moment::isOn() ? 0 : _idle + gameClock.unscaledDeltaTime;
    _hand->setActive(_idle > _patience);
}
