/*
 * Finds the portal of an island by its item and opens it, or closes all portals at once.
 */
#include "game/bubblegum/islands/PortalUnlocker.h"

namespace Game::Pelodrin::Portal {

DESCRIBE(PortalUnlocker) {
    NEEDED(_portals)
    OPERATIONS(UnlockPortal, LockAllPortals)
}

void PortalUnlocker::UnlockPortal(Ref<Items::ItemSO> island) {
    const Ref<TeleportPortal>* portal = _portals.find(island);
    // An island without a portal only gets a warning, and nothing opens. `island` itself must
    // exist, as its name is read.
    if (!portal) return logWarning(format("No portal found for island: {0}", island->ItemName()));
    (*portal)->Unlock();
    logInfo(format("Portal for {0} unlocked.", island->ItemName()));
}

void PortalUnlocker::LockAllPortals() {
    for (auto& [island, portal] : _portals) portal->Lock();
    logInfo("All portals have been locked.");
}

} // namespace Game::Pelodrin::Portal
