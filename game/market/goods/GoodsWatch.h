// Shows how far the player's coins have brought him in a list of goods: looks anew whenever they or the thing that he
// uses have changed.
#pragma once
#include "engine/scene/Component.h"

class GoodsList;

class GoodsWatch : public Component {
    COMPONENT(GoodsWatch, Component)
protected:
    void onCreate() override; // classes that override these two call them first
    void onFrame() override;
    virtual void Look() = 0;
    void LookAgain() { _isOld = true; } // in the next frame

    Ref<GoodsList> _goods;

private:
    bool _isOld = true; // what it shows
};
