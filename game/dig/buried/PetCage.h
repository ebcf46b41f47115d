// A pet behind bars, deep in the ground. Whoever reaches it sets it free and has a new friend: over his head the cage
// bursts, the pet leaps out, and only then it is presented.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/dig/buried/UndergroundItem.h"
#include "game/dig/pets/PetConfig.h"

ENUM(PetRandomMode, MapOnly, RarityOnly, EggTypeOnly, RarityAndEggType) // what a world's pets are chosen by

class PetCageItemConfig : public Asset {
    ASSET(PetCageItemConfig, Asset)
public:
    Ref<PetKind> GetPetReward(int world) const; // none when no pet fits

    float unlockDuration = 3; // seconds; told, but a touch is enough

private:
    Ref<DiggerMode::Pet::PetConfig> specificPet; // always this one
    bool useRandomPetFromMap = true;             // otherwise one of the world's
    PetRandomMode randomMode = PetRandomMode::RarityAndEggType;
    RarityType randomPetRarity = RarityType::Common;
    DiggerMode::Pet::EggType randomPetEggType = DiggerMode::Pet::EggType::Normal;
};

class PetCageItem : public UndergroundItemBase, public IInteractableItem {
    COMPONENT(PetCageItem, UndergroundItemBase)
public:
    void SetCageConfig(Ref<PetCageItemConfig> config); // another one brings another pet
    void OnPlayerEnter(Ref<SceneObject> player) override;
    void ResetItemState() override;
    float InteractionDuration() const override { return cageConfig ? cageConfig->unlockDuration : 3; }
    void ShowInteractionUI() override {} // it opens at once
    void HideInteractionUI() override {}

private:
    void onCreate() override;
    void SetConfig(Ref<Asset> config) override;
    void Parade(Tween& end) override;
    TweenStep LeapAtEye(const Ref<SceneObject>& pet, float lasts); // seconds
    void LoadRewardPet();
    bool GivePetReward(); // a full bag leaves it closed

    Ref<PetCageItemConfig> cageConfig;
    Ref<SceneObject> petContainer, bars;
    Ref<SceneObject> finder;
    Ref<PetKind> rewardPet;
    ModelSlot petModel;
};
