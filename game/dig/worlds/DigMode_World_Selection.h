// Inside a world to dig or to throw bombs in: the choice of others, and the way there.
#pragma once
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/market/goods/FirstVisit.h"
#include "game/market/goods/ShopStall.h"
#include "game/market/worlds/WorldSelection.h"

// The way to another world begins. The scene's manager takes the player there.
struct Event_DigMode_Teleport {
    Ref<WorldConfig> Config;
};

// Offers the worlds of the minigame that is played.
class DigMode_World_Selection : public WorldSelection {
    COMPONENT(DigMode_World_Selection, WorldSelection)
    void onCreate() override;
    void OnClosed() override;
    std::vector<Ref<WorldConfig>> Worlds() const override;
};

class DigMode_World_Selection_Item : public WorldCard {
    COMPONENT(DigMode_World_Selection_Item, WorldCard)
    void Travel(Ref<WorldConfig> world) override { StaticBus<Event_DigMode_Teleport>::Post({world}); }
};

namespace DigMode_Static {
std::vector<Ref<WorldConfig>> WorldsOfMinigame();   // in order
Ref<WorldConfig> NextWorld();                       // after this one, while it is locked
inline Ref<DigMode_World_Selection> WorldSelection; // while it is open
// Nothing happens when it isn't open.
void CloseWorldSelection(std::function<void()> onClosed = {});
} // namespace DigMode_Static

class DigMode_Teleport : public WorldPad {
    COMPONENT(DigMode_Teleport, WorldPad)
    Ref<Template> ShopPopup() const override { return Factory_DigMode_World::SelectionPopup(); }
};

// On that pad: leads there whenever he has the cups for another world.
class WayToWorlds : public FirstVisit {
    COMPONENT(WayToWorlds, FirstVisit)
public:
    WayToWorlds() { _returns = true; }

private:
    bool IsDue() const override;
};
