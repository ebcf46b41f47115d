// The bag that lies open, and what is chosen in it. There is never more than one.
#pragma once
#include "engine/base/CValue.h"

class BagKeeper;
class PetBagCard;

namespace OpenBag {

inline BagKeeper* Pets = nullptr; // whose it is, or was last; lives as long as the game
inline CValue<bool> IsDeleteMode{false};
inline CValue<std::string> SelectedUUID{""}; // empty for nobody
inline CValue<std::string>& SelectedGUID = SelectedUUID;
inline Ref<PetBagCard> SelectedSlot; // that was touched last

void Clean();
inline void UpdateSelectedPet(const std::string& uuid) { SelectedUUID.setValue(uuid); }
void PickFirstSlotPet();
void ToggleDeleteMode();

} // namespace OpenBag
