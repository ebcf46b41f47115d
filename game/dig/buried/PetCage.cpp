/*
 * Draws a pet for the current world, shows it behind bars and gives it to the player who touches
 * the cage. LoadRewardPet fills the cage whenever it has a config but no pet, so several paths may
 * call it. A touch first hands the pet over and then starts DestroyItem, which plays the steps
 * from Parade. ResetItemState empties the cage, so that it can be filled anew.
 */
#include "game/dig/buried/PetCage.h"

#include "engine/base/Random.h"
#include "engine/render/world/Camera.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/pets/DigPetEvents.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/worlds/DigWorldBlock.h"

using DiggerMode::Pet::PetFactory;

DESCRIBE(PetCageItemConfig) {
    FIELDS(unlockDuration, specificPet, useRandomPetFromMap, randomMode, randomPetRarity, randomPetEggType)
    // For whoever edits it; the cage itself knows its size.
    d.ignored("itemName", "description", "unlockButtonText", "triggerRadius", "uiActivationDistance");
}
DESCRIBE(PetCageItem) {
    NEEDED(petContainer, bars)
    FIELDS(cageConfig)
    OPERATIONS(ShowInteractionUI, HideInteractionUI)
}

Ref<PetKind> PetCageItemConfig::GetPetReward(int world) const {
    // A specific pet wins; without one, and with the random choice off, the result is null. Below,
    // each any-flag switches one test off: with RarityOnly anyEgg is true, so world and rarity
    // alone decide.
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
    // After a reset the cage may get the config it had before, and SetCageConfig then returns
    // early. This call draws the new pet in that case, and does nothing when there is one already.
    LoadRewardPet(); // nobody digs for an empty cage
}

void PetCageItem::ResetItemState() {
    UndergroundItemBase::ResetItemState();
    petModel.clear();
    rewardPet = nullptr;
    finder = nullptr;
    bars->setActive(true);
}

void PetCageItem::LoadRewardPet() {
    if (rewardPet || !cageConfig) return;
    petModel.clear();
    rewardPet = cageConfig->GetPetReward(DiggerMode::DataDigMode_World::WorldIndex().value());
    if (rewardPet) petModel.show(rewardPet->AssetReference, petContainer);
}

void PetCageItem::OnPlayerEnter(Ref<SceneObject> player) {
    LoadRewardPet();
    // GivePetReward stands last because it really hands the pet over, which must not happen again
    // while the cage is opening. When it fails, the cage stays and a later touch can try again.
    if (!IsActive() || IsBeingDestroyed() || !GivePetReward()) return;
    // DestroyItem calls Parade at once, and that needs the finder as parent.
    finder = player;
    DestroyItem();
}

void PetCageItem::Parade(Tween& end) {
    using DiggerMode::Pet::PetData;
    constexpr float high = 1.9f, rise = 0.4f, leap = 0.35f;     // metres over his place; seconds
    constexpr float size = 0.7f, grown = 1.6f;                  // in the cage; out of it
    constexpr float out = 0.45f, hop = 0.8f, somersault = -360; // seconds; metres; degrees
    object().setParent(finder);                                 // who mostly falls into his new hole just then
    end.append(jumpTo(&object(), axisUp * high, rise, 1, leap)).join(scaleTo(&object(), size, leap));
    end.call([this] {
        Impact::play("cage", object().position());
        bars->setActive(false);
    });
    // GivePetReward has already added this pet, so a count of 1 means the first of its kind.
    const float comes = PetData::Current().CountOf(rewardPet->ID) == 1 ? 0.35f : 0; // seconds
    if (const Ref<SceneObject> pet = petModel.model()) {
        end.append(jumpTo(pet, vec3(0), hop, 1, out))
            .join(scaleTo(pet, grown, out))
            .join(rotateTo(pet, {somersault, 0, 0}, out, TurnKind::OwnAxes));
        if (comes > 0) end.append(LeapAtEye(pet, comes));
    }
    // Posted before DestroyItem appends the shrinking, so the length covers the leaps alone.
    StaticBus<DiggerMode::Pet::EventShowPet>::Post({rewardPet, end.length()});
}

// Somebody new fills the picture as he comes, before he has the whole screen.
TweenStep PetCageItem::LeapAtEye(const Ref<SceneObject>& pet, float lasts) {
    constexpr float before = 1.6f, below = 0.4f; // metres
    // The goal is worked out anew at each step, so the pet still ends before the eye when the
    // camera moves. At 0 it is at petContainer, where the hop has left it.
    return numberTo(pet, 0, 1, lasts,
                    [this, pet](float way) {
                        const Ref<Camera> camera = Camera::main();
                        if (!camera) return;
                        const View eye = camera->view();
                        const vec3 goal = eye.position + eye.rotation * (axisForward * before - axisUp * below);
                        pet->setPosition(lerp(petContainer->position(), goal, way));
                    })
        .ease(Ease::OutQuad);
}

bool PetCageItem::GivePetReward() {
    if (!rewardPet) return false;
    if (!rewardPet->Receive()) {
        UINotificationText::Push("Pet inventory is full!");
        return false;
    }
    return true;
}
