// Where eggs hatch: alone before the player's eye, while the world and the interface stand back. Pets that were won
// elsewhere are shown on it too.
//
//   class DigMode_Gacha_Manager : public HatchStage {
//       COMPONENT(DigMode_Gacha_Manager, HatchStage)
//       Hatchery& Eggs() const override { return DigMode_Gacha_Static::Instance(); }
//   };
//
// Its template extends market/hatch_stage, and only names its own class and what differs.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/market/eggs/EggGuests.h"
#include "game/market/eggs/HatchCard.h"

class AudioConfig;
class AudioScript;
class Shape;

class HatchStage : public Component {
    COMPONENT(HatchStage, Component)
public:
    // The player has got it already. He sees it on the stage, or reads a word, the usual one where none is given, while
    // he has no eyes for it.
    static void ShowReceivePet(const Ref<PetKind>& pet, std::string_view word = {});
    void ShowPetFromReward(const Ref<PetKind>& pet);                   // in place of whatever is on the stage
    Ref<SceneObject> SummonedPetObject() const { return _pet.copy(); } // who is on the stage; maybe nobody
    bool TryGetPet(Ref<SceneObject>& pet) const { return bool(pet = SummonedPetObject()); }

    // ---- one hatch, step by step ----
    void StartHatch();
    bool TryHatchPet();
    void Process(); // the egg, or at once what was in it
    void OnHatched();
    void PopupInfo_OnClosed(); // the card has gone, or there was nothing to show
    void Process_End(std::string_view message = {});

    // ---- the stage ----
    void Cull();    // the world and the interface stand back
    void Restore(); // they are there again
    void Clean();   // nobody is on the stage
    void CleanAll();
    void PlayAudio(const Ref<AudioConfig>& sfx); // in place of the one before
    void StopAudio();
    vec3 PlaceAtDst(float distance) const; // before the player's eye
    void CreateVFX(const PetKind& pet);    // light behind it, in the colours of its rarity
    void FlyToCenterManual(const Ref<SceneObject>& pet, vec3 start);
    static Bounds GetPetBounds(const SceneObject& pet); // in the world

    // Given, and not called by the game yet
    Ref<AudioScript> AsScript() const { return _asScript; } // that plays now

protected:
    template<class T> Ref<T> SummonedAs() const {
        const Ref<SceneObject> pet = SummonedPetObject();
        return pet ? pet->get<T>() : nullptr;
    }
    virtual Hatchery& Eggs() const = 0;
    virtual bool IsPlayerReady() const { return true; }             // to look at a pet that he has received
    virtual float JumpDuration() const { return _petJumpDuration; } // of the pet that comes now
    void onCreate() override;                                       // classes that override it call it first
    void onDestroy() override;

    float _eggPhase1 = 5, _eggPhase2 = 6; // metres ahead, where the egg stands and where it jumps to
    vec3 _petSpawnOffset{0, -0.25f, 0};   // of where a hatched pet begins its flight
    float _petScale = 1.5f;
    float _petJumpDuration = 0.75f; // seconds
    vec3 _vfxOffset{0, 1, 0};       // of the light behind it, as the eye sees it ...
    vec3 _vfxScale{2.5f};           // ... and how large that is

private:
    void onAfterFrame() override;
    bool ShowsEgg() const; // or at once what was in it
    void ShowPet();
    void DropPet();
    void Veil();
    void Unveil();
    void PutOutLight();

    Ref<SceneObject> _stand;  // what the egg stands on
    Ref<SceneObject> _behind; // light in the colours of the pet's rarity
    Ref<Shape> _backdrop, _glow;
    Ref<Shape> _veil;      // over all, in the same colour, as the pet goes and the world comes back
    Ref<SceneObject> _vfx; // what else shines there for its rarity
    Ref<HatchCard> _card;
    float _petDistance = 4;        // where the pet lands
    vec3 _petOffset{0, -0.46f, 0}; // of its feet, as the eye sees them: its name stands below
    float _petScaleFrom = 0.3f;
    int _petTurns = 2;

    AssetLoad _pet;
    EggGuests _guests;
    Ref<AudioScript> _asScript;
    Ref<AudioConfig> _sfx; // what it plays
    Tween _flight, _veiling;
    std::optional<LayerMask> _seen; // what the player's eye saw before
};
