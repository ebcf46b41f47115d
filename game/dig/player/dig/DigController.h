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

    bool IsDigging() const override { return currentState != DigState::Idle; }
    bool CanDig() const override { return ground && !IsDigging(); }
    float DigPower() const override { return digSize; }
    void PerformDig(vec3 position) override;
    DigState CurrentState() const { return currentState; }

    void SetDigSize(float size);
    void SetTextureIndex(int index) { textureIndex = std::clamp(index, 0, groundKinds - 1); }

private:
    void onCreate() override;
    void onFrame() override;
    void onDestroy() override;
    vec3 CurrentDigPosition() const;
    bool IsOnDiggableLayer() const;
    void Strike();
    void Finish();

    Ref<SceneObject> figure; // gives way to the stroke
    LayerMask diggableLayerMask{~0u};
    float layerCheckDistance = 0.5f, sphereCastRadius = 0.3f; // metres
    TerrainBrush defaultBrush = TerrainBrush::Sphere;
    float digSize = 3; // metres, before the world's factor
    float digOpacity = 1;
    int textureIndex = 0;           // the ground that is laid bare
    float digDepth = 1;             // metres from the digger to the middle of the hole
    float digAnimationDelay = 0.5f; // seconds from the order to the stroke
    float animationOnlyDuration = 1;
    bool editAsynchronously = true; // the last edit of a stroke comes a frame later
    int numDigFix = 2;              // edits a stroke
    bool useMoveDirection = true;   // digs ahead while walking

    Ref<DiggerCharacterMotor> motor;
    Ref<TerrainRuntime> ground;
    DigState currentState = DigState::Idle;
    vec3 digPosition{0};
    double endTime = 0; // of the wait that the state stands for
};

} // namespace DiggerMode::Character::Movement
