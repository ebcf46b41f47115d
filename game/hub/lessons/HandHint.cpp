#include "game/hub/lessons/HandHint.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/UiProbe.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/moments/Moment.h"

static Ref<HandHint> Pointing;

DESCRIBE(HandHint) {
    NEEDED(_lesson, _hand)
    FIELDS(_comes, _patience)
    OPERATIONS(Learned, Show)
}

void HandHint::Learned() {
    if (_comes != Comes::EachTime && !IsLearned()) preferences().setInt(Key(), 1);
    Rest();
}

void HandHint::Rest() {
    _idle = 0;
    if (_comes != Comes::AsReminder) return object().setActive(false);
    constexpr float forgotten = 7; // seconds
    _patience = forgotten;
}

bool HandHint::IsLearned() const { return _comes != Comes::EachTime && preferences().getInt(Key()); }
void HandHint::ShowWhile(bool isUseful) { object().setActive(isUseful && !IsLearned()); }

bool HandHint::IsAnyPointing() { return bool(Pointing); }
bool HandHint::IsAnyPointingToIdler() { return Pointing && Pointing->_idle > 0; }

void HandHint::onFirstFrame() {
    _button = object().getAbove<Button>();
    _stick = object().getAbove<Joystick>();
    _isInWindow = bool(object().getAbove<Popup>());
    _hand->setActive(false);
    if (IsLearned()) Rest();
}

bool HandHint::IsLater() const {
    const bool isReminder = (_comes == Comes::AsReminder && IsLearned()) || (_comes == Comes::EachTime && !_isInWindow);
    if ((isReminder || _comes == Comes::AfterArrows) && Tutorial_Arrow_Manager::IsPointing()) return true;
    if (Tutorial_Focus_Pointer::IsFocusing() || Moment::isOn()) return true;
    if (PopupManager::Count() && !_isInWindow) return true;
    const bool isDue = _button && _idle > _patience;
    return (isDue && UiProbe::reach(&_button->object()).reach == UiProbe::Reach::Covered) || !IsTime();
}

void HandHint::onFrame() {
    const bool isUsed = _stick ? _stick->direction() != vec2(0) : _button->state() == ButtonState::Pressed;
    // Whom another hand leads still has to find it himself.
    if (isUsed && !Tutorial_Focus_Pointer::IsFocusing()) return Learned();
    const bool isBusy = !Input::touches().empty() || Input::axis("Horizontal") != 0 || Input::axis("Vertical") != 0;
    const bool isLater = IsLater();
    _idle = isBusy || isLater ? 0 : _idle + gameClock.unscaledDeltaTime;
    constexpr float points = 6, rests = 6; // seconds, in turn
    const bool isDue =
        !isLater && _idle > _patience && std::fmod(_idle - std::max(_patience, 0.f), points + rests) < points;
    if (isDue && (!Pointing || _patience < Pointing->_patience)) {
        if (Pointing) Pointing->_hand->setActive(false);
        Pointing = this;
    }
    if (!isDue && Pointing.get() == this) Pointing = nullptr;
    _hand->setActive(Pointing.get() == this);
}

void HandHint::onDisable() {
    if (Pointing.get() == this) Pointing = nullptr;
}
