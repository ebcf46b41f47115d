// One stroke of the pickaxe: swing, look whether there is ground to dig, open it. When a stroke may begin is the gate's
// business: DigControllerCooldownIntegration.
#pragma once
#include "engine/scene/Component.h"
#include "engine/terrain/TerrainRuntime.h"

namespace DiggerMode::Character::Movement {

class DiggerCharacterMotor;

class IDigController {
public:
    virtual ~IDigController() = default;
    virtual bool IsDigging() const = 0;
    virtual bool CanDig() const = 0;
    virtual float DigPower() const = 0;
    virtual void StartDigging() = 0; // only tell of it
    virtual void StopDigging() = 0;
    virtual void PerformDig(vec3 position) = 0; // opens the ground at once, whatever else happens
    virtual bool IsOnDiggableLayer() const = 0;

    Event<> OnDigStart, OnDigEnd;
    Event<vec3> OnDigPerformed; // the ground is open; with its place
};

ENUM(DigState, Idle, AnimationOnly, RealDigging)

class DigController : public Component, public IDigController {
    COMPONENT(DigController, Component)
public:
    Event<> OnDigAnimationStart, OnDigSoundPlay;
    Event<> OnActualDigPerformed, OnGroundBroken; // not when there was nothing to dig
    Event<> OnDigSequenceComplete;

    // Digs where the digger stands now, however far it walks meanwhile.
    void ExecuteDigSequence();
    void StopCurrentDig();

    bool IsDigging() const override { return currentState != DigState::Idle; }
    bool CanDig() const override { return ground && !IsDigging(); }
    float DigPower() const override { return digSize; }
    void StartDigging() override { OnDigStart(); }
    void StopDigging() override { OnDigEnd(); }
    void PerformDig(vec3 position) override;
    bool IsOnDiggableLayer() const override;
    DigState CurrentState() const { return currentState; }
    vec3 CurrentDigPosition() const;
    GroundKind Ground() const { return ground ? ground->bare(textureIndex) : GroundKind::Topsoil; } // down here
    Color GroundTint() const; // of what flies about

    void SetDigSize(float size);
    void SetTextureIndex(int index) { textureIndex = std::clamp(index, 0, groundKinds - 1); }
    void SetAnimationOnlyDuration(float seconds) { animationOnlyDuration = std::max(0.1f, seconds); }

private:
    void onCreate() override;
    void onFrame() override;
    void onDestroy() override { StopCurrentDig(); }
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
