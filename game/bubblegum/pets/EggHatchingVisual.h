// The show in which an egg breaks and a pet comes out, on a stage of its own far from the islands.
#pragma once
#include "engine/render/world/Camera.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/pets/EggSO.h"
#include "game/toolkit/audio/AudioCue.h"
#include "game/toolkit/extensions/Singleton.h"

namespace Game::Pelodrin::Pets::Gacha {

class EggHatchingVisual : public Jorrin::JorrinFramework::Singleton<EggHatchingVisual> {
    COMPONENT(EggHatchingVisual, Singleton<EggHatchingVisual>)
public:
    // The player owns the pet already. One show at a time: a second one is left out.
    void PlayHatchingAnimation(Ref<PetSO> hatchedPet, Ref<EggSO> eggData);
    bool IsPlaying() const { return _isPlaying; }
    SceneEvent onHatchingAnimationComplete;

    static Color GetRarityColor(PetRarity rarity);

private:
    using AudioCue = Jorrin::JorrinFramework::Audio::AudioCue;
    void onFirstFrame() override;
    void onAfterFrame() override;
    void onDestroy() override { _show.kill(); }
    Ref<SceneObject> Place(Ref<Template> model, vec3 position);
    void HideIslands();
    void ShowIslands();
    void ShowStage(bool isShown);
    Ref<SceneObject> Announce(const PetSO& pet);
    // The steps of the show.
    void BreakEgg(Ref<SceneObject> egg);
    void RevealPet(Ref<PetSO> kind, Ref<SceneObject> egg, Ref<SceneObject> pet, Ref<SceneObject> aura);
    void CallFamily(const PetSO& kind, Ref<SceneObject> pet);
    void SendAway(Ref<SceneObject> pet, Ref<SceneObject> aura);
    void Finish(Ref<SceneObject> pet);

    std::vector<Ref<SceneObject>> auraVFX;            // one for each rarity
    Ref<CanvasGroup> mainCanvas;                      // the game's controls and counters
    Ref<SceneObject> hatchingUIContainer, hatchingUI; // all that is there only meanwhile, and its words
    Ref<Text> petNameText, petRarityText;
    Ref<SceneObject> petDisplayPosition; // at height and depth 0 of the world
    Ref<SceneObject> eggStand;           // until the egg breaks
    Ref<AudioCue> eggCrackSfx, petRevealSfx, whooshSfx;
    float petRevealDelay = 2; // seconds for a good look at the pet

    bool _isPlaying = false;
    Tween _show;
    Ref<SceneObject> _pet;                 // on the stage
    std::vector<Ref<SceneObject>> _family; // others of its kind that the player has
    Tween _lead;                           // of the new one in their game
    int _shown = 0;                        // pets so far
    LayerMask _seen;                       // what the player's eye saw before
};

} // namespace Game::Pelodrin::Pets::Gacha
