// The gauge that each rocket fills: when it is full, super mode begins. Hidden while the player flies.
#pragma once
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"

class ZTL_GUI_ProgressRocket : public Component {
    COMPONENT(ZTL_GUI_ProgressRocket, Component)
    void onCreate() override;
    void onAfterFrame() override;
    void Refresh();

    Ref<Slider> _gauge;
    Ref<Text> _txtPercent;
    Ref<Shape> _rainbow;        // over its fill, in super mode only
    float _hueShiftSpeed = 240; // degrees a second
    float _hue = 0;
};
