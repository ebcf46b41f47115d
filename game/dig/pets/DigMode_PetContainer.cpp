#include "game/dig/pets/DigMode_PetContainer.h"

#include "engine/base/Random.h"
#include "game/core/audio/AudioManager.h"
#include "game/dig/pets/PetData.h"

namespace DiggerMode::Pet {

ALIASES(DigMode_Pet)
DESCRIBE(DigMode_PetContainer) {
    FIELDS(_sfxPet, _sfxBigPet)
    d.field<float>("_petOffset", &Self::_petOffset);
    d.field<vec3>("_petContainerOffset", &Self::_petContainerOffset);
}

bool DigMode_PetContainer::IsPlayer() const { return DiggerCharacter() && DiggerCharacter()->IsPlayer(); }
void DigMode_PetContainer::onFirstFrame() {
    LoadSaved();
    if (!IsPlayer()) return;
    StaticBus<EventPetEquipped>::Subscribe(this, [this](auto& event) { Greet(event.SlotIndex); });
    StaticBus<EventPetUnequipped>::Subscribe(this, [this](auto& event) { CleanupSlot(event.SlotIndex); });
    StaticBus<EventPetCrafted>::Subscribe(this, [this](auto& event) {
        for (int i = 0; i < MaxPets(); i++)
            if (PetData::GetEquipped(i)->value() == event.PetData->UUID) Greet(i);
    });
}

void DigMode_PetContainer::LoadSaved() {
    HideAllPets();
    const int count = IsPlayer() ? MaxPets() : gameRandom.range(1, std::max(MaxPets(), 2));
    for (int i = 0; i < count; i++) IsPlayer() ? LoadOwnPet(i) : LoadPet(PetFactory::instance().GetRandom(), i);
}
// None when nobody has that place, or there is no such place.
static const PetInstanceData* petAt(int index) {
    const CValue<std::string>* place = PetData::GetEquipped(index);
    return place ? PetData::GetSingle(place->value()) : nullptr;
}
void DigMode_PetContainer::LoadOwnPet(int index) {
    if (const PetInstanceData* pet = petAt(index))
        LoadPet(pet->Config(), index, Pet_Craft_Info::of(PetFactory::instance().Crafts(), pet->LvCraft).PetScale);
}
void DigMode_PetContainer::Greet(int index) {
    const PetInstanceData* pet = petAt(index);
    if (!pet) return;
    LoadOwnPet(index);
    AudioManager::Play(pet->LvCraft > 0 ? _sfxBigPet : _sfxPet, object().position(), false);
}

} // namespace DiggerMode::Pet
