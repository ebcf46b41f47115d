/*
 * Shows the pets of a climber and decides when they circle or stand beside him. Saved pets are
 * loaded on the first frame; after that, only the player's container follows the equip events, one
 * slot at a time.
 */
#include "game/tower/pets/MRV_PetContainer.h"

#include "engine/scene/SceneObject.h"
#include "game/core/audio/AudioManager.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/climber/TowerHeightTracker.h"
#include "game/tower/pets/Factory_MRV_Pet.h"

using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(MRV_PetContainer) { FIELDS(_sfxPet) }
DESCRIBE(MRV_Pet) { FIELDS(_orbitStartHeight) }

Ref<TessarCharacter> MRV_PetContainer::TessarCharacter() const { return object().getAbove<::TessarCharacter>(); }
bool MRV_PetContainer::IsPlayer() const { return TessarCharacter() && TessarCharacter()->IsPlayer(); }
void MRV_PetContainer::onCreate() {
    PetCompany::onCreate();
    // Scaled together with the pets, so that the distance to the climber fits their size.
    _petContainerOffset = Factory_MRV_Pet::instance().PetContainerOffset() * _petScale;
}
void MRV_PetContainer::onFirstFrame() {
    LoadSaved();
    if (!IsPlayer()) return;
    // Subscribed after LoadSaved, so the sound belongs to pets that come later.
    StaticBus<Event_MRV_Pet_Equipped>::Subscribe(this, [this](auto& event) {
        LoadOwnPet(event.SlotIndex);
        AudioManager::Play(_sfxPet, object().position(), false);
    });
    StaticBus<Event_MRV_pet_Unequipped>::Subscribe(this, [this](auto& event) { CleanupSlot(event.SlotIndex); });
}

bool MRV_Pet::IsHigh(const SceneObject& place) const {
    Ref<HeightTracker> height = place.getAbove<HeightTracker>();
    if (!height || height->CurrentHeight() < _orbitStartHeight) return false;
    Ref<TessarCharacter> climber = height->get<TessarCharacter>();
    // Height alone is not enough for the player: while he stands firmly on the ground, even high
    // up, this is false. For others the height decides.
    return !climber || !climber->IsPlayer() || !climber->IsStableOnGround();
}
bool MRV_Pet::IsBeside(const SceneObject& place) const {
    Ref<TessarCharacter> climber = place.getAbove<TessarCharacter>();
    return climber && climber->IsPlayer() && !climber->get<ClimbController>()->IsClimbing();
}
