// On a button that leads to a shop out of sight: it pulses while the player's coins pay for something better there than
// what he uses. The first time a hand taps it.
#pragma once
#include "engine/scene/Component.h"

class GoodsList;
class HandHint;
class Motion;

class BetterGood : public Component {
    COMPONENT(BetterGood, Component)
    void onFirstFrame() override;
    void onDestroy() override;
    void Refresh();

    Ref<GoodsList> _goods;
    Ref<Motion> _pulse;
    Ref<HandHint> _hand;
};
