// News of pets for a shop that sells them one by one, and everybody else's in one place.
// Given, and not called by the game yet
#pragma once
#include "game/dig/pets/DigPetEvents.h"

namespace DiggerMode::Pet {

struct EventPetShopItemSelected {
    Ref<PetKind> Config;
};
struct EventPetShopRefresh {};
struct EventPetUnlocked {
    Ref<PetKind> Config;
};
struct EventPetUpdated {
    Ref<PetKind> Config;
};

namespace PetEventBroadcaster {
inline void BroadcastPetUpdated(const Ref<PetKind>& config) { StaticBus<EventPetUpdated>::Post({config}); }
inline void BroadcastPetUnlocked(const Ref<PetKind>& config) { StaticBus<EventPetUnlocked>::Post({config}); }
inline void BroadcastPetSelected(const Ref<PetKind>& config) { StaticBus<EventPetShopItemSelected>::Post({config}); }
inline void PostRefreshShop() { StaticBus<EventPetShopRefresh>::Post(); }
inline void BroadcastPetEquipped(const std::string& uuid, int slotIndex) {
    StaticBus<EventPetEquipped>::Post({uuid, slotIndex});
}
inline void BroadcastPetUnequipped(int slotIndex) { StaticBus<EventPetUnequipped>::Post({slotIndex}); }
inline void BroadcastPetCrafted(PetInstanceData* petData) { StaticBus<EventPetCrafted>::Post({petData}); }
inline void BroadcastGachaResult(const Ref<PetKind>& config, PetInstanceData* newPetInstance) {
    StaticBus<EventPetGachaResult>::Post({config, newPetInstance});
}
} // namespace PetEventBroadcaster

} // namespace DiggerMode::Pet
