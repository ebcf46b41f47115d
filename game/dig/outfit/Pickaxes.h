// The pickaxes to dig with: what each can do, which of them the player owns, and what is told about them.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/dig/outfit/DigTool.h"

namespace DiggerMode::Pickaxe {

namespace UI {
class DigMode_UI_Confirm_Pickaxe;
}

class PickaxeConfig : public DigTool {
    ASSET(PickaxeConfig, DigTool)
public:
    float SpeedMultiplier = 1; // how soon the next dig can follow
    std::string Stroke;        // the impact that shows which one it was; none for the plain one

    GoodsList& List() const override;
    void Buy() override;
    void Equip() override;
    void Reveal() override;

    // Given, and not called by the game yet
    std::string& PickaxeName = Name;
};

class PickaxeFactory : public GoodsFactory<PickaxeFactory, PickaxeConfig, class DataPickaxe,
                                           UI::DigMode_UI_Confirm_Pickaxe, DigToolList> {
    ASSET(PickaxeFactory, DigToolList)
    std::string_view Kind() const override { return "Pickaxe"; }
};

using PickaxeData = OwnedGood;

class DataPickaxe : public GoodsBlock<DataPickaxe, PickaxeFactory> {
    RECORD_OF(DataPickaxe, OwnedGoods)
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

namespace PickaxeEventBroadcaster {
inline void BroadcastPickaxeUpdated(Ref<PickaxeConfig> config) { StaticBus<EventPickaxeUpdated>::Post({config}); }
inline void BroadcastPickaxeUnlocked(Ref<PickaxeConfig> config) { StaticBus<EventPickaxeUnlocked>::Post({config}); }
inline void PostRefreshShop() { StaticBus<EventPickaxeShopRefresh>::Post(); }

// Given, and not called by the game yet
inline void BroadcastPickaxeSelected(Ref<PickaxeConfig> config) {
    StaticBus<EventPickaxeShopItemSelected>::Post({config});
}
} // namespace PickaxeEventBroadcaster

} // namespace DiggerMode::Pickaxe
