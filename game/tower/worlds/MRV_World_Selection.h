// Below a tower: the choice of others, and the way there.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/market/goods/ShopStall.h"
#include "game/market/worlds/WorldSelection.h"
#include "game/tower/worlds/MRV_Static.h"

// The way to another tower begins. The scene's manager takes the player there.
struct Event_MRV_Teleport {
    Ref<WorldConfig> Config;
};

class MRV_World_Selection : public WorldSelection {
    COMPONENT(MRV_World_Selection, WorldSelection)
    void onCreate() override;
    void OnClosed() override;
    std::vector<Ref<WorldConfig>> Worlds() const override;
};

namespace MRV_Static {
void CloseWorldSelection(std::function<void()> onClosed = {}); // called only if it was open
} // namespace MRV_Static

class MRV_World_Selection_Item : public WorldCard {
    COMPONENT(MRV_World_Selection_Item, WorldCard)
    void Travel(Ref<WorldConfig> world) override { StaticBus<Event_MRV_Teleport>::Post({world}); }
};

class MRV_Teleport : public WorldPad {
    COMPONENT(MRV_Teleport, WorldPad)
    Ref<Template> ShopPopup() const override;
};
