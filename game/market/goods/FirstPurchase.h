// Before a stall: arrows lead a newcomer here once he can pay for his first good. Who has come, or owns more than he
// began with, knows the way.
#pragma once
#include "engine/scene/Component.h"

class GoodsList;

class FirstPurchase : public Component {
    COMPONENT(FirstPurchase, Component)
    void onFirstFrame() override;
    void onFrame() override;
    bool IsDue() const;
    bool IsPlayerNear() const;

    Ref<GoodsList> _goods;
    Ref<SceneObject> _player;
    bool _isLeading = false, _isKnown = false;
};
