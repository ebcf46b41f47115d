// A curtain that falls over the whole screen and is pulled up again, also while the game is paused. It takes all
// touches until it is gone.
#pragma once
#include "engine/tween/Tween.h"

class Rect;

class ScreenTransition : public Component {
    COMPONENT(ScreenTransition, Component)
public:
    // 0 to 1 of the way; at 1 it is complete.
    float Progress() const { return progress; }
    void SetProgress(float progress); // at once, and it stays there
    void SetInvert(bool invert);      // false: the curtain falls; true: it rises
    void Play(float delay = 0);       // from the start
    void HoldBack(float seconds);     // one that is about to fall
    bool IsClear() const { return isInverted && progress >= 1; }

private:
    void onCreate() override { UpdateCurtain(); }
    void onDestroy() override { _tween.kill(); }
    void MoveTo(float progress);
    void UpdateCurtain();

    vec2 _duration{0.4f}; // seconds to fall, and to rise
    Ref<SceneObject> _curtain;
    Ref<Rect> _cloth; // the part of it that moves
    float progress = 1;
    bool isInverted = true;
    Tween _tween;
};
