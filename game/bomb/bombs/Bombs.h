// The bombs to throw: what each can do, which of them the player owns, and what is told about them.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/dig/outfit/DigTool.h"

namespace BombMode::Bomb {

namespace UI {
class DigMode_UI_Confirm_Bomb;
}

class BombConfig : public DigTool {
    ASSET(BombConfig, DigTool)
public:
    BombConfig() { PowerMultiplier = 3; }
    float ThrowSpeed = 1;     // seconds until the next throw
    float ExplosionDelay = 2; // seconds
    Color Flames = Color::hex(0xFF661A);

    GoodsList& List() const override;
    void Buy() override;
    void Equip() override;
    void Reveal() override;

    // Given, and not called by the game yet
    std::string& BombName = Name;
};

class BombFactory
    : public GoodsFactory<BombFactory, BombConfig, class DataBomb, UI::DigMode_UI_Confirm_Bomb, DigToolList> {
    ASSET(BombFactory, DigToolList)
public:
    static Ref<BombConfig> GetRandomForNPC(); // any of them when bots have none of their own

private:
    std::string_view Kind() const override { return "Bomb"; }

    std::vector<Ref<BombConfig>> _configsForNPC;
};

using BombData = OwnedGood;

class DataBomb : public GoodsBlock<DataBomb, BombFactory> {
    RECORD_OF(DataBomb, OwnedGoods)
};

// ---- told over the StaticBus ----

struct EventBombUpdated { // the player throws it
    Ref<BombConfig> Config;
};
struct EventBombShopItemSelected {
    Ref<BombConfig> Config;
};
struct EventBombShopRefresh {}; // what is owned or used has changed
struct EventShowBomb {          // it was won, and the player is to see it
    Ref<BombConfig> Config;
};

} // namespace BombMode::Bomb
