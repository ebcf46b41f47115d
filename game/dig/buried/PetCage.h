// A pet behind bars, deep in the ground. Whoever reaches it sets it free and has a new friend.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/dig/buried/UndergroundItem.h"
#include "game/dig/pets/PetConfig.h"

ENUM(PetRandomMode, MapOnly, RarityOnly, EggTypeOnly, RarityAndEggType) // what a world's pets are chosen by

class PetCageItemConfig : public Asset {
    ASSET(PetCageItemConfig, Asset)
public:
    Ref<PetKind> GetPetReward(int world) const; // none when no pet fits

private:
    Ref<DiggerMode::Pet::PetConfig> specificPet; // always this one
    bool useRandomPetFromMap = true;             // otherwise one of the world's
    PetRandomMode randomMode = PetRandomMode::RarityAndEggType;
    RarityType randomPetRarity = RarityType::Common;
    DiggerMode::Pet::EggType randomPetEggType = DiggerMode::Pet::EggType::Normal;
};

class PetCageItem : public UndergroundItemBase {
    COMPONENT(PetCageItem, UndergroundItemBase)
    void onCreate() override;
    void SetConfig(Ref<Asset> config) override;
    bool Collect(CVK_Character& player) override; // a full bag leaves it closed

    Ref<SceneObject> petContainer;
    Ref<PetKind> rewardPet;
    ModelSlot petModel;
};
