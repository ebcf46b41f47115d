// Arrows lead a newcomer here as soon as there is something for him. Who has come knows the way.
#pragma once
#include "engine/scene/Component.h"

class GoodsList;

class FirstVisit : public Component {
    COMPONENT(FirstVisit, Component)
public:
    bool Awaits() const { return !_isKnown && IsDue(); } // the player, wherever he is
    void Arrive() { _isKnown = true; }

protected:
    void onFirstFrame() override; // classes that override it call it first
    void LeadAgain() { _isKnown = false; }
    bool IsLedHere() const;
    bool _returns = false; // leads here each time that there is something anew, or he comes back
    int _comesFirst = 0;   // before visits with less, which wait until he has been here

private:
    void onFrame() override;
    void onDisable() override; // he is far away by now
    bool IsPlayerNear() const;
    virtual bool IsDue() const { return true; }
    bool IsLedElsewhere() const;

    vec2 _around{5, 2};    // metres from here to the player, in all and in height, while he is led
    float _reached = 1.2f; // metres; 0 where a window opens, which tells it
    float _arrows = 1;     // their size: smaller ones under a roof
    Ref<SceneObject> _player;
    bool _isKnown = false;
};

// Before a stall: whenever he can pay for something that is no worse than what he has.
class WayToGoods : public FirstVisit {
    COMPONENT(WayToGoods, FirstVisit)
public:
    WayToGoods() { _returns = true; }

private:
    bool IsDue() const override;

    Ref<GoodsList> _goods;
    Ref<GoodsList> _after; // whose coins these would take: he isn't led here while he can pay for one of those
};
