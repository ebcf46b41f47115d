#include "game/rocket/pets/ZTL_PetContainer.h"

#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/spaces/Data_ZTL.h"

DESCRIBE(ZTL_PetContainer) {}
DESCRIBE(ZTL_Pet) { FIELDS(_orbitStartHeight) }

void ZTL_PetContainer::onFirstFrame() {
    const Ref<ZTL_Character> owner = object().getAbove<ZTL_Character>();
    if (!owner) return;
    if (!owner->IsPlayer()) {
        ShowStrangers(Game::Data_ZTL::Space().value());
        StaticBus<Event_ZTL_Pet_Equipped_ByConfig>::Subscribe(this, [this, owner](auto& event) {
            if (event.Character == owner) ShowStranger(event.Index, event.Config);
        });
        return;
    }
    ShowOwnPets();
    StaticBus<Event_ZTL_Pet_Equipped>::Subscribe(this, [this](auto& event) { ShowOwnPet(event.SlotIndex); });
    StaticBus<Event_ZTL_Pet_Unequipped>::Subscribe(this, [this](auto& event) { HidePet(event.Slot); });
}

bool ZTL_Pet::IsHigh(const SceneObject& place) const {
    const Ref<ZTL_Character> owner = place.getAbove<ZTL_Character>();
    return owner && owner->object().position().y >= _orbitStartHeight &&
           !(owner->IsPlayer() && owner->Controller()->IsStableOnGround());
}
