// Decides what a bot does in each frame: where it goes, whether it flies, and when it throws.
#pragma once
#include "engine/scene/Component.h"
#include "game/bomb/bots/BombStates.h"
#include "game/bomb/bots/NPCBombConfig.h"

namespace BombMode::Character {
namespace Movement {
class BombController;
class BombControllerCooldownIntegration;
} // namespace Movement
namespace NPC {

class RivalGround;

class INpcBombBrain {
public:
    virtual ~INpcBombBrain() = default;
    virtual void Tick(float deltaTime) = 0;
    virtual NpcBombCommand ReadCommand() const = 0;
    virtual void SetWorldState(bool isFlying, float worldY) = 0;
    virtual void SetLimitRange(const Bounds& range) = 0; // where it goes by itself
};

class AdvancedBombBrain : public Component, public INpcBombBrain {
    COMPONENT(AdvancedBombBrain, Component)
public:
    struct Range {
        RECORD(Range)
        vec3 center{0}, extents{5}; // metres; from there to its sides
    };
    void Tick(float deltaTime) override;
    NpcBombCommand ReadCommand() const override { return _currentCommand; }
    void SetWorldState(bool isFlying, float worldY) override;
    void SetLimitRange(const Bounds& range) override { digableRange = {range.center(), range.size() / 2.f}; }
    void SetConfig(Ref<NPCBombConfig> newConfig); // it begins anew, and idle

    Ref<RivalGround> Ground() const { return ground; } // none: it goes and throws wherever it likes
    bool IsLawn(vec3 place) const;
    bool MayThrow(vec3 ahead) const; // nobody minds where its bomb would burst
    float ThrowDuration() const;     // seconds from one bomb of a burst to the next

    bool ShouldStartWandering() const { return _idleState && _idleState->ShouldStartWandering(); }
    bool ShouldReturnToIdle() const { return _wanderState && _wanderState->CanExit(); }

    // Given, and not called by the game yet
    const BombNpcContext* Context() const { return _context ? &*_context : nullptr; } // none until it plays
    // For whoever wants to know or to choose what it is about.
    void SetTarget(Ref<SceneObject> newTarget);
    void ForceIdleState();
    void ForceWanderState();
    void RequestEmergencyRetreat() const; // so far it only tells the log, as the next
    void RequestAggressiveAttack() const;
    std::string GetCurrentStateName() const;
    float GetTimeInCurrentState() const { return _fsm ? _fsm->TimeInState() : 0; }
    bool TryGetWanderTarget(vec3& position) const;
    bool ShouldChasePlayer() const { return false; }

private:
    void onFirstFrame() override;
    void Build(bool idles);

    Ref<NPCBombConfig> config; // the spawner may bring another one
    Ref<SceneObject> player;   // the scene's when not given
    LayerMask groundMask{~0u};
    Range digableRange; // where it goes by itself; the spawner brings another one

    Ref<Movement::BombControllerCooldownIntegration> cooldownIntegration;
    Ref<Movement::BombController> thrower;
    Ref<RivalGround> ground;
    std::optional<BombNpcContext> _context;
    std::shared_ptr<IdleBombState> _idleState;
    std::shared_ptr<WanderBombState> _wanderState;
    std::optional<StateMachine> _fsm;
    NpcBombCommand _currentCommand;
};

} // namespace NPC
} // namespace BombMode::Character
