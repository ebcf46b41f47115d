// Before a stall: arrows lead a newcomer here once he can pay for one of the first things that he buys there. Who has
// come knows the way.
#pragma once
#include "engine/scene/Component.h"

class GoodsList;

class FirstPurchase : public Component {
    COMPONENT(FirstPurchase, Component)
protected:
    void onFirstFrame() override; // classes that override it call it first

private:
    void onFrame() override;
    bool IsPlayerNear() const;
    virtual bool IsDue() const = 0; // he has bought nothing yet, and can pay

    vec2 _around{5, 2};    // metres from here to the player, in all and in height, while he is led
    float _reached = 1.2f; // metres
    Ref<SceneObject> _player;
    bool _isKnown = false;
};

class FirstGood : public FirstPurchase {
    COMPONENT(FirstGood, FirstPurchase)
    bool IsDue() const override;

    Ref<GoodsList> _goods;
    int _owned = 1; // so many he has when he is led here
};
