#include "game/tower/pets/MRV_PetContainer.h"

#include "engine/base/Random.h"
#include "engine/scene/SceneObject.h"
#include "game/core/audio/AudioManager.h"
#include "game/tower/climber/HeightTracker.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/pets/Factory_MRV_Pet.h"
#include "game/tower/pets/PetEvents.h"
#include "game/tower/worlds/DataWorld.h"

using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(MRV_PetContainer) { FIELDS(_petScale, _sfxPet) }
DESCRIBE(MRV_Pet) { FIELDS(_orbitStartHeight) }

void MRV_PetContainer::onFirstFrame() {
    const Factory_MRV_Pet& pets = Factory_MRV_Pet::instance();
    Ref<TessarCharacter> climber = object().getAbove<TessarCharacter>();
    if (!climber || !climber->IsPlayer()) {
        for (int i = 0; i < pets.MaxEquipStack(); i++) {
            const int level = gameRandom.range(0, int(pets.Crafts().size()) + 1);
            ShowPet(i, pets.GetRandom(Game::DataWorld::WorldIndex().value()),
                    _petScale * CraftStep::of(pets.Crafts(), level).PetScale, false);
        }
        return;
    }
    for (int i = 0; i < pets.MaxEquipStack(); i++) ShowOwnPet(i);
    StaticBus<Event_MRV_Pet_Equipped>::Subscribe(this, [this](auto& event) {
        ShowOwnPet(event.SlotIndex);
        AudioManager::Play(_sfxPet, object().position(), false);
    });
    StaticBus<Event_MRV_pet_Unequipped>::Subscribe(this, [this](auto& event) { HidePet(event.SlotIndex); });
}

void MRV_PetContainer::ShowOwnPet(int place) {
    Game::Pet::DataPet& pets = Game::Pet::DataPet::instance();
    const std::string uuid = pets.GetEquipped(place);
    if (Ref<EggPet> kind = pets.KindOf(uuid))
        ShowPet(place, kind,
                _petScale * CraftStep::of(Factory_MRV_Pet::instance().Crafts(), pets.GetSingle(uuid)->LvCraft).PetScale,
                true);
}

std::vector<vec3> MRV_PetContainer::Formation(int count) const {
    std::vector<vec3> row;
    for (int i = 0; i < count; i++) row.emplace_back((float(i) - 0.5f * float(count - 1)) * _petOffset, 0, 0);
    return row;
}

bool MRV_Pet::IsHigh(const SceneObject& place) const {
    Ref<HeightTracker> height = place.getAbove<HeightTracker>();
    if (!height || height->CurrentHeight() < _orbitStartHeight) return false;
    Ref<TessarCharacter> climber = height->get<TessarCharacter>();
    return !climber || !climber->IsPlayer() || !climber->IsStableOnGround();
}
