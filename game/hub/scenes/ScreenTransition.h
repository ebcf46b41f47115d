// A dark cover over the whole screen that comes and goes, also while the game is paused. It takes all touches until it
// is gone.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Groups.h"

class ScreenTransition : public Component {
    COMPONENT(ScreenTransition, Component)
public:
    // 0 to 1 of the way; at 1 it is complete.
    float Progress() const { return progress; }
    void SetProgress(float progress); // at once, and it stays there
    void SetInvert(bool invert);      // false: the cover comes; true: it goes
    void Play();                      // from the start

private:
    void onCreate() override { UpdateCover(); }
    void onDestroy() override { _tween.kill(); }
    void MoveTo(float progress);
    void UpdateCover();

    float _duration = 0.4f; // seconds
    Ref<CanvasGroup> _cover;
    float progress = 1;
    bool isInverted = true;
    Tween _tween;
};
