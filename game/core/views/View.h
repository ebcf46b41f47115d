// A layer over the whole screen, such as the buttons of a minigame. Its times are real ones: it moves while the game is
// paused. ViewContainer brings views and lays them over one another.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/scene/SceneEvent.h"
#include "game/core/views/ViewTransition.h"

class AudioConfig;
class CanvasGroup;
class ViewContainer;

namespace UI { // what a camera sees is a View too

class View : public CachedComponent {
    COMPONENT(View, CachedComponent)
public:
    void Open() { Open({}); }
    void Open(std::function<void()> onComplete) { ProcessOpen(false, std::move(onComplete)).forget(); }
    void Close() { Close({}); }
    void Close(std::function<void()> onComplete) { ProcessClose(false, std::move(onComplete)).forget(); }
    // Another view comes over this one; it goes again.
    void Block();
    void Reveal();

    bool IsOpening() const { return _isOpening; }
    bool IsClosing() const { return _isClosing; }
    bool interactable() const;
    void setInteractable(bool interactable);
    Ref<CanvasGroup> canvasGroup() const;

    SceneEvent onOpenStart, onOpenEnd, onCloseStart, onCloseEnd;
    SceneEvent onShowStart, onShowEnd, onHideStart, onHideEnd; // because of another view

    // Given, and not called by the game yet
    bool hideOnBlock() const { return _hideOnBlock; }
    void GetTransitionEntities(); // all there are below

private:
    friend class ::ViewContainer;
    void onDestroy() override;
    Task<> ProcessOpen(bool isShow, std::function<void()> onComplete);
    Task<> ProcessClose(bool isHiding, std::function<void()> onComplete);
    ConditionWait Wait(float duration, int routine);
    void BuildSequence();

    float _openDuration = 0.1f, _closeDuration = 0.1f; // seconds
    bool _hideOnBlock = false;                         // gives way to the view over it
    Ref<AudioConfig> _sfxOpen;
    std::vector<Owned<ViewExtra>> _extras;
    std::vector<Ref<ViewTransitionEntity>> _transitionEntities;

    bool _isOpening = false, _isClosing = false, _isBlocked = false;
    int _routine = 0; // number of the latest opening or close: it puts an end to those before it
    Tween _sequence;
    mutable Ref<CanvasGroup> _canvasGroup;
    AssetLoad _asset; // that it was made from; held as long as it lives
};

} // namespace UI
