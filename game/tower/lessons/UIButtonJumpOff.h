// The button that lets go of a ladder. It pulses when newcomers should press it, until they have. A hand presses it,
// too: not while they have to rest.
#pragma once
#include "engine/tween/Tween.h"
#include "game/core/ui/UIButtons.h"
#include "game/hub/lessons/HandHint.h"

class UIButtonJumpOff : public UIButtonBase {
    COMPONENT(UIButtonJumpOff, UIButtonBase)
public:
    void Animated();

private:
    void onCreate() override;
    void onFrame() override;
    void Button_OnClick() override { Stop(); }
    void Stop();
    void OnPressed(); // whoever leaps while he rests knows it, too

    Ref<HandHint> _hint;
    Tween _sequence;
    float _tired = 0;  // seconds
    float _called = 0; // seconds that he could jump, and had better
};
