// The wings that make climbers fast: how strong each is, which of them the player owns, and what is told about them.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/tower/outfit/ClimbGear.h"

class UIPopupConfirm_Wing;
namespace Game {
class DataWing;
}

class MRV_Wing_Config : public ClimbGear {
    ASSET(MRV_Wing_Config, ClimbGear)
public:
    GoodsList& List() const override;
    std::string_view Refusal() const override;
    void Buy() override;
    void Unlock() override;
    void Equip() override;
    void Celebrate() const override;

    // Given, and not called by the game yet
    std::string& WingName = Name;
};

// What those wear who climb beside the player in one world.
struct NpcWings {
    RECORD(NpcWings)
    std::vector<Ref<MRV_Wing_Config>> Wings;
};

class Factory_MRV_Wing : public GoodsFactory<Factory_MRV_Wing, MRV_Wing_Config, Game::DataWing, UIPopupConfirm_Wing> {
    ASSET(Factory_MRV_Wing, GoodsList)
public:
    // Any of these suit a bot: most often those of the present world, else of a later one. None where content has none.
    static std::vector<Ref<MRV_Wing_Config>> GetForNpc();

private:
    std::vector<NpcWings> _npcWings; // by the world's number; the first one is for none
};

using MRV_Wing_Data = OwnedGood;

namespace Game {

class DataWing : public GoodsBlock<DataWing, Factory_MRV_Wing> {
    RECORD_OF(DataWing, OwnedGoods)
    static bool IsEquipped() { return !Current().value().empty(); }

protected:
    void Init() override; // a newcomer has none
};

} // namespace Game

// ---- told over the StaticBus ----

struct Event_MRV_Wing_Updated { // somebody wears them
    Ref<MRV_Wing_Config> Config;
    Ref<TessarCharacter> Character; // none for the player
};
struct Event_MRV_Wing_Shop_ItemSelected {
    Ref<MRV_Wing_Config> Config;
};
struct Event_MRV_Wing_Shop_Refresh {}; // what is owned or worn has changed
struct Event_MRV_Wing_ShopOpened {};
struct Event_MRV_Wing_Shop_Unlocked {}; // some were bought
