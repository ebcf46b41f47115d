// Where eggs hatch: alone before the player's eye, while the world and the interface stand back. Pets that were won
// elsewhere are shown on it too.
//
//   class DigMode_Gacha_Manager : public HatchStage {
//       COMPONENT(DigMode_Gacha_Manager, HatchStage)
//       Hatchery& Eggs() const override { return DigHatchery::instance(); }
//   };
//
// Its template extends market/hatch_stage.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/render/world/Camera.h"
#include "game/market/eggs/HatchCard.h"

class Shape;

class HatchStage : public Component {
    COMPONENT(HatchStage, Component)
public:
    // The player has got it already. In place of whatever is on the stage.
    void ShowReceivePet(Ref<PetKind> pet);
    bool IsShowing() const { return _seen.has_value(); }

protected:
    virtual Hatchery& Eggs() const = 0;
    void onCreate() override; // classes that override it call it first
    void onDestroy() override;

private:
    void onAfterFrame() override;
    void StartHatch();
    void HatchEgg();
    void LoadPet(Ref<PetKind> pet);
    void ShowPet();
    void Fly(Ref<SceneObject> pet);
    void DropPet(float duration);
    void Finish(); // the card has closed, or there was nothing to show
    void Refuse(std::string_view message);

    void Cull();
    void Restore();
    void Clean(); // what is on the stage
    void CleanAll();
    vec3 PlaceAtDst(float distance) const; // before the player's eye

    Ref<SceneObject> _show;   // all that is there only meanwhile
    Ref<Camera> _camera;      // sees nothing but the stage, from where the player looks at the world
    Ref<SceneObject> _stand;  // what the egg stands on
    Ref<SceneObject> _behind; // light in the colours of the pet's rarity
    Ref<Shape> _backdrop, _glow;
    Ref<HatchCard> _card;
    float _eggPhase1 = 5, _eggPhase2 = 6; // metres ahead, where the egg stands and where it jumps to
    vec3 _petSpawnOffset{0, -0.25f, 0};   // of where a hatched pet begins its flight
    float _eggView = 32, _petView = 46;   // degrees from bottom to top; the eye closes in on the egg as it cracks
    float _petDistance = 4;               // where the pet lands
    vec3 _petOffset{0, 0.35f, 0};         // of its middle, as the eye sees it
    float _petScaleFrom = 0.3f, _petScale = 1.5f;
    int _petTurns = 2;
    float _petJumpDuration = 0.75f; // seconds

    Ref<PetKind> _summoned;
    Ref<SceneObject> _egg;
    AssetLoad _pet;
    Tween _flight, _closingIn;
    std::optional<LayerMask> _seen; // what the player's eye saw before
};
