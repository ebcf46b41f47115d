// What players open the ground with: the better it is, the wider the holes and the more coins in each.
#pragma once
#include "game/market/goods/GoodsFactory.h"

class DigTool : public Good {
    ASSET(DigTool, Good)
public:
    float PowerMultiplier = 1; // on the size of a hole
    CompactNumber CoinMultiplier{"1K"};

    double CoinMultiplierConverted() const { return CoinMultiplier.Number(); }
    std::vector<double> Factors() const override;
    void Celebrate() const override; // he lifts it, and holds no other one
};

// Tells who asks for one that there isn't.
class DigToolList : public GoodsList {
    ASSET(DigToolList, GoodsList)
public:
    Ref<Good> Find(const std::string& ID) const override;

protected:
    virtual std::string_view Kind() const = 0; // "Pickaxe"
};
