#include "game/dig/buried/PetCage.h"

#include "engine/base/Random.h"
#include "engine/tween/Tween.h"
#include "game/core/impact/Impact.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/pets/DigPetEvents.h"
#include "game/dig/worlds/DigWorldBlock.h"

using DiggerMode::Pet::PetFactory;

DESCRIBE(PetCageItemConfig) {
    FIELDS(unlockDuration, specificPet, useRandomPetFromMap, randomMode, randomPetRarity, randomPetEggType)
}
DESCRIBE(PetCageItem) {
    NEEDED(petContainer)
    FIELDS(cageConfig)
}

Ref<PetKind> PetCageItemConfig::GetPetReward(int world) const {
    if (specificPet || !useRandomPetFromMap) return specificPet;
    const bool anyRarity = randomMode == PetRandomMode::MapOnly || randomMode == PetRandomMode::EggTypeOnly;
    const bool anyEgg = randomMode == PetRandomMode::MapOnly || randomMode == PetRandomMode::RarityOnly;
    std::vector<Ref<PetKind>> pets;
    for (const Ref<PetKind>& pet : PetFactory::instance().Configs())
        if (pet->Map == world && (anyRarity || pet->RarityType == randomPetRarity) &&
            (anyEgg || pet->Egg() == int(randomPetEggType)))
            pets.push_back(pet);
    return pets.empty() ? nullptr : gameRandom.pick(pets);
}

void PetCageItem::onCreate() {
    UndergroundItemBase::onCreate();
    Impact::expect("cage");
    petModel.onLoaded.add(this, [](Ref<SceneObject> pet) { pet->setLocalPosition(vec3(0)); });
    LoadRewardPet();
}

void PetCageItem::SetCageConfig(Ref<PetCageItemConfig> config) {
    if (config == cageConfig) return;
    cageConfig = config;
    rewardPet = nullptr;
    LoadRewardPet();
}

void PetCageItem::SetConfig(Ref<Asset> config) {
    if (auto cage = refCast<PetCageItemConfig>(config)) SetCageConfig(cage);
    LoadRewardPet(); // nobody digs for an empty cage
}

void PetCageItem::ResetItemState() {
    UndergroundItemBase::ResetItemState();
    petModel.clear();
    rewardPet = nullptr;
}

void PetCageItem::LoadRewardPet() {
    if (rewardPet || !cageConfig) return;
    petModel.clear();
    rewardPet = cageConfig->GetPetReward(DiggerMode::DataDigMode_World::WorldIndex().value());
    if (rewardPet) petModel.show(rewardPet->AssetReference, petContainer);
}

void PetCageItem::OnPlayerEnter(Ref<SceneObject> player) {
    LoadRewardPet();
    if (!IsActive() || IsBeingDestroyed() || !GivePetReward()) return;
    Impact::play("cage", player->position()); // the cage itself may still stick in the earth
    petModel.clear();
    DestroyItem();
}

bool PetCageItem::GivePetReward() {
    if (!rewardPet) return false;
    if (!rewardPet->Receive()) {
        UINotificationText::Push("Pet inventory is full!");
        return false;
    }
    StaticBus<DiggerMode::Pet::EventShowPet>::Post({rewardPet});
    return true;
}
