// What climbers wear to be faster: wings and skins.
#pragma once
#include "game/market/goods/GoodInOrder.h"
#include "game/market/goods/GoodStall.h"
#include "game/market/goods/GoodsFactory.h"
#include "game/tower/climber/TessarCharacter.h"

class ClimbGear : public GoodInOrder {
    ASSET(ClimbGear, GoodInOrder)
public:
    CompactNumber Energy{"1K"}; // nine of it make a metre a second

    double EnergyConverted() const { return Energy.Number(); }
    std::vector<double> Factors() const override { return {EnergyConverted()}; }
    std::string Tell(double) const override { return Energy.Text(); }
};

// Offers one before its time. It is there until the player owns it.
class ClimbGearStall : public TouchedStall<GoodStall, TessarCharacter> {
    COMPONENT(ClimbGearStall, GoodStall)
public:
    ClimbGearStall() { _hoverAmplitude = 0; }

private:
    std::string Value(const Good& good) const override { return "+" + good.Tell(good.Factors().front()); }
    bool IsOffered() const override { return !IsOwned(); }
    std::function<void()> Reward() const override;
};
