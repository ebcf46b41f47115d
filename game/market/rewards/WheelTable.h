// What a lucky wheel gives, by the best world that the player has come to, and what more spins cost.
#pragma once
#include "game/market/rewards/Reward.h"

class WheelSlice : public Reward {
    ASSET(WheelSlice, Reward)
public:
    float Probablity = 0; // against those of the others
    std::string Desc() const override { return Pet ? "1" : Reward::Desc(); }

    // Given, and not called by the game yet
    const std::string& ValueStr() const { return Value.Text(); }
};

struct WheelWorld {
    RECORD(WheelWorld)
    int Map = 1; // for readers; the place in the list counts
    std::vector<Ref<WheelSlice>> Configs;
};

class WheelTable : public Asset {
    ASSET(WheelTable, Asset)
public:
    const std::vector<Ref<WheelSlice>>& Get() const { return Of(BestWorld()); }
    const std::vector<Ref<WheelSlice>>& Of(int world) const; // the last ones for worlds beyond the list
    const std::string& GemCost() const { return _gemCost.Text(); }
    double GemCostConverted() const { return _gemCost.Number(); }
    int SpinCount() const { return _spinCount; }

protected:
    virtual int BestWorld() const = 0;

private:
    std::vector<WheelWorld> _configs;
    CompactNumber _gemCost{"40"}; // of a pack
    int _spinCount = 10;          // in a pack
};

template<class Factory, auto Best> class WheelFactory : public WheelTable {
public:
    // Given, and not called by the game yet
    static const std::vector<Ref<WheelSlice>>& Get() { return all().Get(); }
    static const std::string& GemCost() { return all().GemCost(); }
    static double GemCostConverted() { return all().GemCostConverted(); }
    static int SpinCount() { return all().SpinCount(); }

private:
    static const WheelTable& all() { return Asset::only<Factory>(); }
    int BestWorld() const override { return Best().value(); }
};
