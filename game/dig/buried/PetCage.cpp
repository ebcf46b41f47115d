#include "game/dig/buried/PetCage.h"

#include "engine/base/Random.h"
#include "engine/tween/Tween.h"
#include "game/core/impact/Impact.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/pets/PetEvents.h"
#include "game/dig/worlds/WorldBlock.h"

using DiggerMode::Pet::PetFactory;

DESCRIBE(PetCageItemConfig) { FIELDS(specificPet, useRandomPetFromMap, randomMode, randomPetRarity, randomPetEggType) }
DESCRIBE(PetCageItem) { NEEDED(petContainer) }

Ref<PetKind> PetCageItemConfig::GetPetReward(int world) const {
    if (specificPet || !useRandomPetFromMap) return specificPet;
    const bool anyRarity = randomMode == PetRandomMode::MapOnly || randomMode == PetRandomMode::EggTypeOnly;
    const bool anyEgg = randomMode == PetRandomMode::MapOnly || randomMode == PetRandomMode::RarityOnly;
    std::vector<Ref<PetKind>> pets;
    for (const Ref<PetKind>& pet : PetFactory::instance().Configs())
        if (pet->World == world && (anyRarity || pet->RarityType == randomPetRarity) &&
            (anyEgg || pet->Egg() == int(randomPetEggType)))
            pets.push_back(pet);
    return pets.empty() ? nullptr : gameRandom.pick(pets);
}

void PetCageItem::onCreate() {
    Impact::expect("cage");
    petModel.onLoaded.add(this, [](Ref<SceneObject> pet) { pet->setLocalPosition(vec3(0)); });
}

void PetCageItem::SetConfig(Ref<Asset> config) {
    petModel.clear();
    rewardPet = nullptr;
    if (Ref<PetCageItemConfig> cage = refCast<PetCageItemConfig>(config))
        rewardPet = cage->GetPetReward(DiggerMode::DataDigMode_World::WorldIndex().value());
    if (rewardPet) petModel.show(rewardPet->AssetReference, petContainer);
}

bool PetCageItem::Collect(CVK_Character& player) {
    if (!rewardPet) return false;
    if (!rewardPet->Receive()) {
        UINotificationText::Push("Pet inventory is full!");
        return false;
    }
    Impact::play("cage", player.object().position()); // the cage itself may still stick in the earth
    petModel.clear();
    delayedCall(0.6f, [pet = rewardPet] {
        StaticBus<DiggerMode::Pet::EventShowPet>::Post({pet});
    }).endWith(this); // after the cage
    return true;
}
