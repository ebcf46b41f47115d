// A good that is sold only when the player has come to it in the shop's order, unless that is switched off from afar.
// What was won before its time can be stepped over.
#pragma once
#include "game/market/goods/Good.h"

class GoodInOrder : public Good {
    ASSET(GoodInOrder, Good)
public:
    bool CanUnlock() const override;
    bool CanPreview() const override { return IsUnlocked() || IsViewNext(); }
    bool IsViewNext() const override;
    void SaveBest() override; // never goes back
};
