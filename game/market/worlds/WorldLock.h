// Over a card of a world that is still locked: as soon as the player has the cups for it, its mist lifts and the button
// with its price pulses.
#pragma once
#include "engine/ui/elements/Text.h"
#include "engine/ui/kit/Motion.h"

class WorldLock : public Component {
    COMPONENT(WorldLock, Component)
public:
    void Show(double cups);

private:
    void onEnable() override;
    void onDisable() override;
    void Refresh();

    Ref<SceneObject> _mist;
    Ref<Text> _txtCup;
    Ref<Motion> _pulse;
    StyleName _style{"button"}, _styleTooDear{"button_too_dear"};

    double _cups = 0;
};
