#include "game/hub/lessons/HandHint.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/UiProbe.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Joystick.h"
#include "engine/ui/layout/ScrollView.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/moments/Moment.h"

static Ref<HandHint> Calling; // points, or rests before it does so again

DESCRIBE(HandHint) {
    NEEDED(_lesson, _hand)
    FIELDS(_comes, _patience, _forgotten, _isInWindow)
    OPERATIONS(Learned, Show)
}

void HandHint::Learned() {
    if (_comes != Comes::EachTime && !IsLearned()) preferences().setInt(Key(), 1);
    _callsAtOnce = false;
    Rest();
}

void HandHint::Rest() {
    _idle = 0;
    if (_comes != Comes::AsReminder) return object().setActive(false);
    _hand->setActive(false); // a finger may stay for long
    _isReminder = true;
    _patience = _forgotten;
}

bool HandHint::IsLearned() const { return _comes != Comes::EachTime && preferences().getInt(Key()); }
void HandHint::ShowWhile(bool isUseful) {
    object().setActive(isUseful && (_comes == Comes::AsReminder || !IsLearned()));
}

void HandHint::RemindSoon() {
    constexpr float soon = 1.5f; // seconds
    if (_isReminder) _patience = soon;
}

bool HandHint::IsAnyPointing() { return Calling && Calling->IsPointing(); }
bool HandHint::IsAnyPointingToIdler() {
    return IsAnyPointing() && Calling->_idle > 0 && Calling->ItsTurn() != Turn::WithArrows;
}

void HandHint::onFirstFrame() {
    _button = object().getAbove<Button>();
    _stick = object().getAbove<Joystick>();
    _popup = object().getAbove<Popup>();
    _hand->setActive(false);
    if (IsLearned()) Rest();
}

HandHint::Turn HandHint::ItsTurn() const {
    if (_callsAtOnce || IsInWindow()) return Turn::BeforeArrows;
    if (_comes == Comes::EachTime && _stick) return Turn::WithArrows; // it shows how to follow them
    const bool leadsElsewhere = _comes == Comes::AfterArrows || _comes == Comes::EachTime || _isReminder;
    return leadsElsewhere ? Turn::AfterArrows : Turn::BeforeArrows;
}

bool HandHint::IsNext() const {
    if (Tutorial_Focus_Pointer::IsCalling() || Moment::isOn() || (PopupManager::Count() && !IsInWindow())) return false;
    if (Calling && Calling.get() != this && Calling->Patience() <= Patience()) return false;
    const bool isSeen = IsPointing() && _idle > 0; // then arrows wait until he has understood it
    if (ItsTurn() == Turn::AfterArrows && Tutorial_Arrow_Manager::IsPointing() && !isSeen) return false;
    if (_button && !Interface::acceptsTouches(_button->object())) return false;
    const bool isDue = _button && _idle > Patience();
    return !(isDue && UiProbe::reach(&_button->object()).reach == UiProbe::Reach::Covered) && IsTime();
}

void HandHint::onFrame() {
    const bool isUsed = _stick ? _stick->direction() != vec2(0) : _button && _button->state() == ButtonState::Pressed;
    // Whom another hand leads still has to find it himself.
    if (isUsed && !Tutorial_Focus_Pointer::IsFocusing()) return Learned();
    _idle = Input::isBusy() ? 0 : _idle + gameClock.unscaledDeltaTime;
    const bool isNext = IsNext();
    if (!isNext) _idle = 0;
    constexpr float points = 6, pause = 6; // seconds, in turn
    const bool isDue = isNext && _idle > Patience();
    if (isDue && !_isReminder && IsLearned()) return Rest(); // from another hand
    if (isDue && Calling.get() != this) {
        if (Calling) Calling->_hand->setActive(false);
        Calling = this;
        ScrollHere();
    }
    if (!isDue && Calling.get() == this) Calling = nullptr;
    // Arrows that wait for it would come in each pause, and lead him elsewhere.
    const bool isAwaited = ItsTurn() == Turn::BeforeArrows && (_callsAtOnce || Tutorial_Arrow_Manager::IsPointing());
    const float since = _idle - std::max(Patience(), 0.f);
    _hand->setActive(isDue && (isAwaited || std::fmod(since, points + pause) < points));
    if (!_callsAtOnce || !IsPointing()) return;
    constexpr float breath = 0.3f; // seconds
    Tutorial_Arrow_Manager::Stop();
    Tutorial_Arrow_Manager::Rest(breath);
}

// In a list it may lie beyond the edge. Once: then he may look at the rest in peace.
void HandHint::ScrollHere() {
    const Ref<ScrollView> list = object().getAbove<ScrollView>();
    if (list && _button && !std::exchange(_isInSight, true)) list->glideTo(_button->get<Rect>());
}

void HandHint::onDisable() {
    if (_hand) _hand->setActive(false); // or it would be seen for a moment when he comes back
    if (Calling.get() == this) Calling = nullptr;
}
