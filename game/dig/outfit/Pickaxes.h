// The pickaxes to dig with: what each can do, which of them the player owns, and what is told about them.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/core/data/CDataBlock.h"
#include "game/dig/outfit/DigTool.h"
#include "game/market/goods/GoodsList.h"

namespace DiggerMode::Pickaxe {

class PickaxeConfig : public DigTool {
    ASSET(PickaxeConfig, DigTool)
public:
    float SpeedMultiplier = 1; // how soon the next dig can follow

    GoodsList& List() const override;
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
