// What happens to a bag with pets, and in it while it lies open. Each minigame has its own events for it, and whoever
// posts one of them is heard:
//
//   struct RocketBagNews : BagNews {
//       RocketBagNews() { TryEquipBest.Is<Event_ZTL_Inventory_TryEquipBest>(); ... }
//   };
#pragma once
#include "engine/base/StaticBus.h"

class PetBagCard;
struct PetSlot;

template<class... About> class BagEvent {
public:
    Event<About...> Heard;
    void Tell(About... about) const { post ? post(about...) : Heard(about...); }
    template<class News> void Is() {
        post = [](About... about) { StaticBus<News>::Post({about...}); };
        StaticBus<News>::Subscribe([this](News& news) {
            if constexpr (sizeof...(About) > 0) {
                auto& [about] = news;
                Heard(about);
            } else
                Heard();
        });
    }

private:
    void (*post)(About...) = nullptr; // none: only the bag itself hears it
};

struct BagNews {
    BagEvent<> PetUpdated;     // somebody goes along, or doesn't any more
    BagEvent<> UpdateEquipped; // anything about the pets: all that is drawn of them may be old
    BagEvent<> Sorted;
    BagEvent<PetSlot*> SlotUpdated;   // another pet lies there, or nobody any more
    BagEvent<PetSlot*> SlotRewritten; // by deleting
    BagEvent<Ref<PetBagCard>> SlotSelected;
    BagEvent<> SlotClicked; // for whatever reason
    BagEvent<> DeleteModeToggled;
    BagEvent<> TryEquipBest;     // somebody has grown ...
    BagEvent<std::string> Grown; // ... who it is
};
