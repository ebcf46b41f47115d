/*
 * Plays a hatch, from the egg's fall to the pet's leaving, as one timed sequence in _show.
 * PlayHatchingAnimation sets the stage, then BreakEgg, RevealPet and SendAway append their steps
 * in that order, each going on where the one before ended. Calls between the tweens play sounds,
 * show cracks, burst the egg, bring the family and give the islands back. Finish clears the stage,
 * and _isPlaying stays set until the game's controls have faded in again, so that two shows never
 * share the stage and its lists.
 */
#include "game/bubblegum/pets/EggHatchingVisual.h"

#include "engine/scene/Template.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/UiTweens.h"
#include "game/bubblegum/pets/GumPetFollower.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/extensions/UtilsCamera.h"
#include "game/core/impact/Impact.h"
#include "game/hub/egg/Egg.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/market/pets/PetFamily.h"

namespace Game::Pelodrin::Pets::Gacha {

DESCRIBE(EggHatchingVisual) {
    NEEDED(auraVFX, mainCanvas, hatchingUIContainer, hatchingUI, petNameText, petRarityText, petDisplayPosition)
    NEEDED(eggStand, eggCrackSfx, petRevealSfx, whooshSfx)
    FIELDS(petRevealDelay, onHatchingAnimationComplete)
    OPERATIONS(PlayHatchingAnimation)
}

Color EggHatchingVisual::GetRarityColor(PetRarity rarity) {
    // Common has no case of its own and gets the white of the default.
    switch (rarity) {
    case PetRarity::Epic: return {0.894f, 0.506f, 0.961f};
    case PetRarity::Legendary: return {1, 0.69f, 0.145f};
    case PetRarity::Mythical: return {1, 0.565f, 0.737f};
    case PetRarity::Divine: return {1, 0.8f, 0};
    case PetRarity::Unique: return {0.698f, 0.314f, 0.988f};
    default: return {1, 1, 1};
    }
}

void EggHatchingVisual::onFirstFrame() {
    hatchingUIContainer->setActive(false);
    hatchingUI->setActive(false);
}

Ref<SceneObject> EggHatchingVisual::Place(Ref<Template> model, vec3 position) {
    Ref<SceneObject> placed = World::instantiate(model, petDisplayPosition);
    placed->setLocalPosition(position);
    placed->setLayerBelow(petDisplayPosition->layer());
    return placed;
}

// The islands aren't drawn behind the stage.
void EggHatchingVisual::HideIslands() {
    // Taken before the culling, since ShowIslands gives back just what is stored here.
    _seen = Camera::main()->layers();
    UtilsCamera::CullLayers(_seen);
}
// They are there again as soon as its light closes. The stage gets its backdrop back with the next show.
void EggHatchingVisual::ShowIslands() {
    UtilsCamera::RestoreLayers(_seen);
    const Ref<Camera> eye = hatchingUIContainer->getBelow<Camera>();
    Look bare = eye->look();
    bare.backdrop = 0;
    eye->setLook(bare);
}

void EggHatchingVisual::ShowStage(bool isShown) {
    hatchingUIContainer->setActive(isShown);
    hatchingUI->setActive(isShown);
    // Needed with each show, because RevealPet puts the stand away when the egg bursts.
    eggStand->setActive(isShown);
    mainCanvas->setInteractable(!isShown);
}

void EggHatchingVisual::onAfterFrame() {
    if (_pet) Egg::ShowFace(*_pet, petDisplayPosition->rotation());
    if (_isPlaying) Tutorial_Arrow_Manager::SetSeen(false);
}

void EggHatchingVisual::PlayHatchingAnimation(Ref<PetSO> hatchedPet, Ref<EggSO> eggData) {
    // Sets the flag and reads its old value in one step, so a second call leaves before it touches
    // the stage.
    if (std::exchange(_isPlaying, true)) return;
    tween(fadeTo(mainCanvas, 0, 0.5f));
    HideIslands();
    ShowStage(true);

    Ref<SceneObject> egg = Place(eggData->EggPrototype(), {0, 2, 0});
    egg->setLocalScale(vec3(0.6f));
    egg->setLocalEuler({0, 180, 0});
    Ref<SceneObject> pet = _pet = Place(hatchedPet->PetPrototype(), {0, -0.2f, 0});
    pet->setLocalScale(vec3(0));
    // The follower would bob and rock the pet while the show's tweens move and turn it.
    if (Ref<Follower::PetFollower> follower = pet->get<Follower::PetFollower>()) follower->setEnabled(false);

    Ref<SceneObject> aura = Announce(*hatchedPet);

    // Must come before the three calls below, which all add to it and rely on its length so far.
    _show = sequence();
    BreakEgg(egg);
    RevealPet(hatchedPet, egg, pet, aura);
    SendAway(pet, aura);
    _show.onComplete([self = Ref<EggHatchingVisual>(this), pet] {
        if (self) self->Finish(pet);
    });
}

// Returns what opens behind the pet. Nothing of it is seen yet.
Ref<SceneObject> EggHatchingVisual::Announce(const PetSO& pet) {
    petNameText->setText(pet.ItemName());
    petRarityText->setText(nameOf(pet.Rarity()));
    petRarityText->setColor(GetRarityColor(pet.Rarity()));
    Ref<SceneObject> aura = ForRarity(auraVFX, pet.Rarity());
    // RevealPet grows these from nothing, so they start at size 0, whatever size the scene gave
    // them.
    for (Ref<SceneObject> shown :
         {aura, Ref<SceneObject>(&petNameText->object()), Ref<SceneObject>(&petRarityText->object())}) {
        shown->setLocalScale(vec3(0));
        shown->setActive(true);
    }
    return aura;
}

// Makes a step for the sequence out of a sound. A cue that isn't set stays silent and doesn't stop
// the show.
static std::function<void()> playing(Ref<Jorrin::JorrinFramework::Audio::AudioCue> cue) {
    return [cue] {
        if (cue) cue->PlayAudioCue();
    };
}

void EggHatchingVisual::BreakEgg(Ref<SceneObject> egg) {
    _show.call(playing(whooshSfx));
    // Place put the egg at a height of 2; here it comes down to 0 within a second.
    Egg::Land(_show, egg->find("Egg"), moveAxisTo(egg, Axis::Y, 0, 1, Space::World));
    // Returns a step instead of acting at once, so that sound and cracks come when the sequence
    // gets there, not while it is being built.
    auto crack = [this, cracks = egg->find("Egg/Cracks")](size_t count) {
        return [this, cracks, count] {
            playing(eggCrackSfx)();
            Egg::ShowCracks(cracks, count);
        };
    };
    _show.call(crack(1)).append(shakeRotation(egg, vec3(30), 1));
    _show.call(crack(2)).append(shakeRotation(egg, vec3(50), 1, 100));
    _show.join(moveAxisTo(egg, Axis::Z, 0.5f, 1, Space::World));
    // The second shake lasts one second, so the last cracks come in the middle of it, while the
    // egg still moves.
    _show.callAt(_show.length() - 0.5f, crack(4));
}

void EggHatchingVisual::RevealPet(Ref<PetSO> kind, Ref<SceneObject> egg, Ref<SceneObject> pet, Ref<SceneObject> aura) {
    // The times below count from the end of the shaking. At 0.25 the pet begins to grow, with its
    // sound. At 0.5 the egg has come all the way forward and bursts, while the pet is halfway
    // through its growing. The turn takes longest, so this part ends at 1.
    const float breaks = _show.length();
    _show.append(moveAxisTo(egg, Axis::Z, -1, 0.5f, Space::World));
    _show.join(scaleTo(pet, 1, 0.5f).ease(Ease::OutBack).delay(0.25f));
    _show.join(rotateTo(pet, {0, 180, 0}, 1).ease(Ease::OutBack));
    _show.join(scaleTo(aura, 1, 0.5f).ease(Ease::OutBack));
    for (Ref<Text> word : {petNameText, petRarityText})
        _show.join(scaleTo(&word->object(), 1, 0.3f).ease(Ease::OutBack));
    _show.callAt(breaks + 0.25f, playing(petRevealSfx));
    _show.callAt(breaks + 0.5f, [self = Ref<EggHatchingVisual>(this), kind, egg, pet] {
        if (egg) Impact::play("egg_burst", egg->position(), {.figure = egg, .size = 0.6f});
        World::destroy(egg);
        if (!self || !pet) return;
        self->eggStand->setActive(false);
        Impact::play("hatched", pet->position(), {.figure = pet});
        self->CallFamily(*kind, pet);
    });
}

void EggHatchingVisual::CallFamily(const PetSO& kind, Ref<SceneObject> pet) {
    const PetFamily family{.stage = petDisplayPosition,
                           .layer = petDisplayPosition->layer(),
                           .feet = pet->localPosition(),
                           .facing = 180,
                           .game = GameRoundNewcomer(_shown++)};
    // The new pet is in the count already, hence one less: of 4 owned, 3 are others, and they all
    // come unless PetFamily::most is lower. A first pet gets neither company nor a lead.
    const int others = int(PlayerData::PlayerDataManager::Instance()->GetItemCount(kind)) - 1;
    for (int i = 0; i < std::min(others, PetFamily::most); i++) {
        _family.push_back(Place(kind.PetPrototype(), {}));
        if (Ref<Follower::PetFollower> follower = _family.back()->get<Follower::PetFollower>())
            follower->setEnabled(false);
        family.Greet(*_family.back(), i);
    }
    if (others > 0) _lead = PetPlayer::Lead(family.game, pet, 0);
}

void EggHatchingVisual::SendAway(Ref<SceneObject> pet, Ref<SceneObject> aura) {
    constexpr float seconds = 0.5f, nearer = -0.8f; // metres, towards the player
    // Begins when the pet has finished its turn. With a delay of 2 seconds, it leaves 3 seconds
    // after the shaking ended.
    _show.interval(petRevealDelay);
    _show.call([self = Ref<EggHatchingVisual>(this)] {
        if (!self) return;
        self->ShowIslands();
        self->_lead.kill();
        // The family has tweens of its own here because it isn't placed until the egg bursts, long
        // after the steps of _show were laid down. Older tweens end first, or they would pull at
        // the same pets.
        for (const Ref<SceneObject>& one : self->_family) {
            Tween::killAll(one);
            // Keeps x, sets the height to -2 and takes 0.8 off z: from (1, 0.3, 0.5) to (1, -2,
            // -0.3).
            tween(moveTo(one, one->localPosition() * vec3(1, 0, 1) + vec3(0, -2, nearer), seconds).ease(Ease::InBack));
        }
    });
    _show.call(playing(whooshSfx)).append(moveAxisTo(pet, Axis::Y, -2, seconds, Space::World).ease(Ease::InBack));
    _show.join(moveAxisTo(pet, Axis::Z, nearer, seconds, Space::World).ease(Ease::InBack));
    for (Ref<Text> word : {petNameText, petRarityText})
        _show.join(scaleTo(&word->object(), 0, 0.3f).ease(Ease::InBack));
    _show.join(scaleTo(aura, 0, 0.3f).ease(Ease::InBack));
}

void EggHatchingVisual::Finish(Ref<SceneObject> pet) {
    World::destroy(pet);
    // The exchange leaves an empty list, so the next show begins without the pets destroyed here.
    for (const Ref<SceneObject>& one : std::exchange(_family, {})) World::destroy(one);
    petNameText->object().setActive(false);
    petRarityText->object().setActive(false);
    for (Ref<SceneObject> aura : auraVFX) aura->setActive(false);
    ShowStage(false);
    mainCanvas->object().setActive(true);
    // This fade isn't part of _show, which onDestroy kills, so it has to check for itself whether
    // the show is still there.
    tween(fadeTo(mainCanvas, 1, 0.5f)).onComplete([self = Ref<EggHatchingVisual>(this)] {
        if (!self) return;
        // Must come before the event: a series hatches its next egg from there, and TryHatchEgg
        // turns back while IsPlaying holds.
        self->_isPlaying = false;
        self->onHatchingAnimationComplete();
    });
}

} // namespace Game::Pelodrin::Pets::Gacha
