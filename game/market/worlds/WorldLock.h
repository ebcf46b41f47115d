// Over a card of a world that is still locked: as soon as the player has the cups for it, its mist lifts, the padlock
// rocks, and the button with its price pulses in green; a hand taps it for who doesn't know that yet.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/ThemeNames.h"

class HandHint;
class Motion;
class Shape;

class WorldLock : public Component {
    COMPONENT(WorldLock, Component)
public:
    void Show(double cups);

private:
    void onEnable() override;
    void onDisable() override;
    void Refresh();

    Ref<SceneObject> _mist;
    Ref<Shape> _button;
    std::vector<Ref<Motion>> _motions; // while he can pay
    Ref<HandHint> _hint;
    CandyName _candy{"leaf"}, _candyTooDear{"sun"};

    double _cups = 0;
};
