// A part of the screen that fades in and out, and takes no touches meanwhile.
#pragma once
#include "engine/scene/SceneEvent.h"
#include "engine/tween/Tween.h"
#include "game/core/components/CachedComponent.h"

class UIGroup : public CachedComponent {
    COMPONENT(UIGroup, CachedComponent)
public:
    void Show();
    void Hide(bool immediately);
    Event<> OnShow, OnShowComplete, OnHide, OnHideComplete;

private:
    void onDestroy() override { _tween.kill(); }
    void setTouchable(bool touchable);
    void disappear();

    float _fadeInDuration = 0.3f; // seconds from nothing; less when it is partly there
    Ease _fadeInEase = Ease::OutSine;
    float _fadeOutDuration = 0.2f;
    Ease _fadeOutEase = Ease::Linear;
    SceneEvent _eventShow, _eventHide;
    Tween _tween;
};
