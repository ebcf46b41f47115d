/*
 * Opens a popup by playing one sequence forwards and closes it by playing the same one backwards.
 * Switching the object on puts it on PopupManager's stack and starts the sequence. When that
 * completes, the canvas group takes input; when it is rewound, the object is switched off, which
 * takes it off the stack and fires onCloseEnd.
 */
#include "game/core/popups/Popup.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/extensions/ExtensionsUI.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/widgets/Backdrop.h"

DESCRIBE(Popup) {
    FIELDS(_openDuration, _closeDuration, _isLocked, _deactiveOnClosed, _ignoreTimeScale, _sfxOpen, _sfxClose,
           _animations, onOpenStart, onOpenEnd, onCloseStart, onCloseEnd)
    OPERATIONS(Close, CloseForced, SetEnabled, SetupRectTransform)
}

void Popup::onCreate() { _canvasGroup = ownCanvasGroup(object()); }

// What listeners break must not keep it from opening and closing.
static void tell(const SceneEvent& event) {
    guarded("a listener to a popup", [&] { event(); });
}

void Popup::onEnable() {
    PopupManager::PushToStack(this, true);
    _isEnabled = true;
    tell(onOpenStart);
    _isOpening = true; // from here on it can close again
    if (!_sequence.active()) BuildSequence();
    // The last close may have left another speed behind.
    _sequence.speed(1);
    _sequence.restart();
}

void Popup::BuildSequence() {
    AudioManager::Play(_sfxOpen, false);
    _sequence = ::sequence();
    if (_animations.empty()) _sequence.interval(_openDuration);
    for (Owned<PopupAnimation>& animation : _animations)
        if (animation) animation->Apply(*this, _sequence);
    // Kept after it completes, because the close plays it backwards and the next opening restarts
    // it.
    _sequence.unscaled(_ignoreTimeScale).keep();
    _sequence.onComplete([this] { FinishOpening(); }).onRewound([this] { FinishClosing(); });
}

void Popup::FinishOpening() {
    if (!_isOpening || !running()) return; // it may have been hidden meanwhile
    _canvasGroup->setInteractable(true);
    onOpenEnd(); // may close it again
}

void Popup::Close() {
    if (!_isLocked) CloseForced();
}

void Popup::CloseForced(bool immediately) {
    // _isOpening stays true once the popup is open, so an ordinary close gets past this only when
    // the opening has played to its end and no close has begun.
    if (!immediately && (!_isOpening || _sequence.playing())) return;
    // An immediate close may cut into one that is already running; onCloseStart is then not told
    // again.
    if (std::exchange(_isOpening, false)) {
        _canvasGroup->setInteractable(false);
        tell(onCloseStart);
    }
    if (immediately) {
        _sequence.rewind();
        return FinishClosing();
    }
    AudioManager::Play(_sfxClose, false);
    // The sequence was built for the opening's length. With 0.3 s to open and 0.1 s to close, it
    // runs back at three times the speed; if either is zero, the speed stays at 1.
    if (_openDuration > 0 && _closeDuration > 0) _sequence.speed(_openDuration / _closeDuration);
    _sequence.backwards();
}

void Popup::FinishClosing() {
    object().setActive(false);
    if (!_deactiveOnClosed) World::destroy(&object());
}

void Popup::onDisable() {
    PopupManager::PopFromStack(this);
    onCloseEnd();
}

void Popup::onFrame() {
    if (_isEnabled && Input::wentDown(Key::Escape)) Close();
}

void Popup::SetupRectTransform() { ExtensionsRectTransform::StretchByParent(get<Rect>()); }
