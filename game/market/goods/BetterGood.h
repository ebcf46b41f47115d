// On a button that leads to a shop out of sight: it pulses while the player's coins pay for something better there than
// what he uses. The first time a hand taps it.
#pragma once
#include "game/market/goods/GoodsWatch.h"

class HandHint;
class Motion;

class BetterGood : public GoodsWatch {
    COMPONENT(BetterGood, GoodsWatch)
    void Look() override;

    Ref<Motion> _pulse;
    Ref<HandHint> _hand;
};
