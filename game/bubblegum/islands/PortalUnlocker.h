// Opens the portal to each island that the player has reached.
#pragma once
#include "game/bubblegum/islands/TeleportPortal.h"
#include "game/bubblegum/items/ItemSO.h"

namespace Game::Pelodrin::Portal {

class PortalUnlocker : public Component {
    COMPONENT(PortalUnlocker, Component)
public:
    void UnlockPortal(Ref<Items::ItemSO> island);

    // Given, and not called by the game yet
    void LockAllPortals();

private:
    Dictionary<Ref<Items::ItemSO>, Ref<TeleportPortal>> _portals;
};

} // namespace Game::Pelodrin::Portal
