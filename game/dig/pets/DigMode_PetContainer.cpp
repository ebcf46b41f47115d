#include "game/dig/pets/DigMode_PetContainer.h"

#include "engine/base/Random.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/scene/CVK_Character.h"

namespace DiggerMode::Pet {

DESCRIBE(DigMode_PetContainer) {}

void DigMode_PetContainer::onCreate() {
    const int places = PetFactory::instance().MaxEquipStack();
    Ref<CVK_Character> digger = object().getAbove<CVK_Character>();
    if (!digger || !digger->IsPlayer()) {
        for (int i = gameRandom.range(1, std::max(places, 2)); i-- > 0;)
            ShowPet(i, PetFactory::instance().GetRandom(), 1, false);
        return;
    }
    for (int i = 0; i < places; i++) ShowOwnPet(i);
    StaticBus<EventPetEquipped>::Subscribe(this, [this](auto& event) { ShowOwnPet(event.SlotIndex); });
    StaticBus<EventPetUnequipped>::Subscribe(this, [this](auto& event) { HidePet(event.SlotIndex); });
    StaticBus<EventPetCrafted>::Subscribe(this, [this, places](auto& event) {
        for (int i = 0; i < places; i++)
            if (PetData::GetEquipped(i)->value() == event.PetData->UUID) ShowOwnPet(i);
    });
}

void DigMode_PetContainer::ShowOwnPet(int place) {
    const CValue<std::string>* uuid = PetData::GetEquipped(place);
    const PetInstanceData* pet = uuid ? PetData::GetSingle(uuid->value()) : nullptr;
    if (pet) ShowPet(place, pet->Config(), CraftStep::of(PetFactory::instance().Crafts(), pet->LvCraft).PetScale, true);
}

} // namespace DiggerMode::Pet
