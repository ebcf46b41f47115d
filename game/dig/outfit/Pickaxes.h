// The pickaxes to dig with: what each can do, which of them the player owns, and what is told about them.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/core/data/CDataBlock.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

namespace DiggerMode::Pickaxe {

class PickaxeConfig : public Good {
    ASSET(PickaxeConfig, Good)
public:
    float PowerMultiplier = 1, SpeedMultiplier = 1; // how wide a dig is, and how soon the next can follow
    std::string CoinMultiplier = "1K";              // a compact number

    double CoinMultiplierConverted() const;
    GoodsList& List() const override;
    std::vector<double> Factors() const override;
    void Buy() override;
    void Equip() override;
    void Reveal() override;
};

class PickaxeFactory : public GoodsList {
    ASSET(PickaxeFactory, GoodsList)
public:
    OwnedGoods& Owned() const override;
};

class DataPickaxe : public CDataBlock<DataPickaxe>, public OwnedGoods {
    RECORD_OF(DataPickaxe, OwnedGoods)
protected:
    void Init() override;
};

// ---- told over the StaticBus ----

struct EventPickaxeUpdated { // the player digs with it
    Ref<PickaxeConfig> Config;
};
struct EventPickaxeUnlocked { // it was bought
    Ref<PickaxeConfig> Config;
};
struct EventPickaxeShopItemSelected {
    Ref<PickaxeConfig> Config;
};
struct EventPickaxeShopRefresh {}; // what is owned or used has changed
struct EventShowPickaxe {          // it was won, and the player is to see it
    Ref<PickaxeConfig> Config;
};

} // namespace DiggerMode::Pickaxe
