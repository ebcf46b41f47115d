// A dialog over the game. It opens whenever its object is switched on, and closes the way it came.
//
//   Ref<Popup> popup = PopupManager::Create(_confirm);
//   popup->onCloseEnd.add(this, &Shop::refresh);
#pragma once
#include "engine/scene/SceneEvent.h"
#include "game/core/components/CachedComponent.h"
#include "game/core/popups/PopupAnimation.h"

class AudioConfig;
class CanvasGroup;

class Popup : public CachedComponent {
    COMPONENT(Popup, CachedComponent)
public:
    // Nothing happens while it opens or closes, or when it is locked.
    void Close();
    // Whatever the lock; at once it is gone within the call.
    void CloseForced(bool immediately = false);

    float openDuration() const { return _openDuration; }
    float closeDuration() const { return _closeDuration; }
    bool deactiveOnClosed() const { return _deactiveOnClosed; }
    bool ignoreTimeScale() const { return _ignoreTimeScale; }
    bool isOpening() const { return _isOpening && _sequence.playing(); } // it has still to come
    bool isClosing() const { return !_isOpening; }
    // Only code closes a locked one. While it is on top, the back key does nothing at all.
    bool isLocked() const { return _isLocked; }
    void setIsLocked(bool isLocked) { _isLocked = isLocked; }
    // Whether it listens to the back key; true for the one on top.
    void SetEnabled(bool enabled) { _isEnabled = enabled; }

    const Tween& sequence() const { return _sequence; }
    Ref<CanvasGroup> canvasGroup() const { return _canvasGroup; }

    SceneEvent onOpenStart, onOpenEnd, onCloseStart, onCloseEnd;

    // Given, and not called by the game yet
    void SetupRectTransform(); // fills its parent

private:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onFrame() override;
    void onDestroy() override { _sequence.kill(); }
    void BuildSequence();
    void FinishOpening();
    void FinishClosing();

    float _openDuration = 0.1f, _closeDuration = 0.1f; // seconds
    bool _isLocked = false;
    bool _deactiveOnClosed = false; // stays, to be switched on again
    bool _ignoreTimeScale = false;  // needed by all that show while the game is paused
    Ref<AudioConfig> _sfxOpen, _sfxClose;
    std::vector<Owned<PopupAnimation>> _animations;

    bool _isOpening = false; // or open
    bool _isEnabled = false;
    Tween _sequence;
    Ref<CanvasGroup> _canvasGroup;
};
