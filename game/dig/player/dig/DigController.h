// One stroke of the pickaxe: swing, look whether there is ground to dig, open it. When a stroke may begin is the gate's
// business: DigControllerCooldownIntegration.
#pragma once
#include "engine/scene/Component.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/player/dig/IDigController.h"

namespace DiggerMode::Character::Movement {

class DiggerCharacterMotor;

ENUM(DigState, Idle, AnimationOnly, RealDigging)

class DigController : public Component, public IDigController {
    COMPONENT(DigController, Component)
public:
    // Digs where the digger stands now, however far it walks meanwhile.
    void ExecuteDigSequence() override;
    void TriggerDigAnimationOnly() override;
    void StopCurrentDig(); // before it opens anything

    DigState CurrentState() const { return currentState; }
    bool IsDigging() const override { return currentState != DigState::Idle; }
    bool CanDig() const override { return ground && !IsDigging(); }
    bool IsOnDiggableLayer() const override;
    vec3 CurrentDigPosition() const;
    void PerformDig(vec3 position, vec3 direction) override;

    float DigPower() const override { return digSize; }
    void SetDigSize(float size);
    void SetTextureIndex(int index) { textureIndex = std::clamp(index, 0, groundKinds - 1); }
    void SetAnimationOnlyDuration(float seconds) { animationOnlyDuration = std::max(0.1f, seconds); }

    // Given, and not called by the game yet
    bool IsValidDigPosition(vec3 position) const override;
    float DigRange() const override { return digRange; }
    void SetDigRange(float metres) { digRange = std::max(1.f, metres); }
    TerrainBrush CurrentBrush() const override { return defaultBrush; }
    void SetBrushType(TerrainBrush brush) { defaultBrush = brush; }
    void SetDigOpacity(float opacity) { digOpacity = clamp01(opacity); }
    void SetDigParameters(TerrainBrush brush, float size, float opacity) override;
    float DigDepth() const { return digDepth; }
    void SetDigDepth(float metres) { digDepth = std::max(0.1f, metres); }
    float DigEffectiveDepth() const { return digSize / 2; } // metres
    float GetDigEffectiveDepth() const { return DigEffectiveDepth(); }
    float DigAnimationDelay() const { return digAnimationDelay; }
    void SetDigAnimationDelay(float seconds) { digAnimationDelay = std::max(0.f, seconds); }
    float GetAnimationOnlyDuration() const { return animationOnlyDuration; }
    void SetEditAsynchronously(bool later) { editAsynchronously = later; }
    LayerMask GetDiggableLayerMask() const { return diggableLayerMask; }
    void SetDiggableLayerMask(LayerMask layers) { diggableLayerMask = layers; }
    void SetLayerCheckDistance(float metres) { layerCheckDistance = std::max(0.1f, metres); }
    float GetSphereCastRadius() const { return sphereCastRadius; }
    void SetSphereCastRadius(float metres) { sphereCastRadius = std::max(0.1f, metres); }
    void SetSmokeEffect(const std::string& impact);
    float GetSmokeEffectDuration() const { return smokeEffectDuration; }
    void SetSmokeEffectDuration(float seconds) { smokeEffectDuration = std::max(0.1f, seconds); }

private:
    void onCreate() override;
    void onFrame() override;
    void onDestroy() override { Finish(); }
    void Begin(DigState state, float seconds);
    void Strike();
    void Finish();

    Ref<SceneObject> figure; // gives way to the stroke
    float digRange = 10;     // metres
    LayerMask diggableLayerMask{~0u};
    float layerCheckDistance = 0.5f, sphereCastRadius = 0.3f; // metres
    TerrainBrush defaultBrush = TerrainBrush::Sphere;
    float digSize = 3; // metres, before the world's factor
    float digOpacity = 1;
    int textureIndex = 0;           // the ground that is laid bare
    float digDepth = 1;             // metres from the digger to the middle of the hole
    float digAnimationDelay = 0.5f; // seconds from the order to the stroke
    float animationOnlyDuration = 1;
    std::string smokeEffect = "dig"; // the impact that shows the stroke
    float smokeEffectDuration = 2;   // seconds, at most
    bool editAsynchronously = true;  // the last edit of a stroke comes a frame later
    int numDigFix = 2;               // edits a stroke
    bool useMoveDirection = true;    // digs ahead while walking

    Ref<DiggerCharacterMotor> motor;
    Ref<TerrainRuntime> ground;
    DigState currentState = DigState::Idle;
    vec3 digPosition{0};
    double endTime = 0; // of the wait that the state stands for
};

} // namespace DiggerMode::Character::Movement
