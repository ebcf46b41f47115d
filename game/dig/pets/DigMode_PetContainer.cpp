#include "game/dig/pets/DigMode_PetContainer.h"

#include "engine/base/Random.h"
#include "game/core/audio/AudioManager.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/scene/CVK_Character.h"

namespace DiggerMode::Pet {

DESCRIBE(DigMode_PetContainer) { FIELDS(_sfxPet, _sfxBigPet) }

void DigMode_PetContainer::onFirstFrame() {
    const int places = PetFactory::instance().MaxEquipStack();
    Ref<CVK_Character> digger = object().getAbove<CVK_Character>();
    if (!digger || !digger->IsPlayer()) {
        for (int i = gameRandom.range(1, std::max(places, 2)); i-- > 0;)
            ShowPet(i, PetFactory::instance().GetRandom(), 1, false);
        return;
    }
    for (int i = 0; i < places; i++) ShowOwnPet(i, false);
    StaticBus<EventPetEquipped>::Subscribe(this, [this](auto& event) { ShowOwnPet(event.SlotIndex, true); });
    StaticBus<EventPetUnequipped>::Subscribe(this, [this](auto& event) { HidePet(event.SlotIndex); });
    StaticBus<EventPetCrafted>::Subscribe(this, [this, places](auto& event) {
        for (int i = 0; i < places; i++)
            if (PetData::GetEquipped(i)->value() == event.PetData->UUID) ShowOwnPet(i, true);
    });
}

void DigMode_PetContainer::ShowOwnPet(int place, bool greets) {
    const PetInstanceData* pet = PetData::GetSingle(PetData::GetEquipped(place)->value());
    if (!pet) return;
    ShowPet(place, pet->Config(), CraftStep::of(PetFactory::instance().Crafts(), pet->LvCraft).PetScale, true);
    if (greets) AudioManager::Play(pet->LvCraft > 0 ? _sfxBigPet : _sfxPet, object().position(), false);
}

} // namespace DiggerMode::Pet
