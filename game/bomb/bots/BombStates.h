// What a bot of the bomb game is about: it stands and throws, or it walks and throws.
#pragma once
#include "engine/scene/SceneObject.h"
#include "game/bomb/bots/BombStateMachine.h"

namespace BombMode::Character::NPC {

class AdvancedBombBrain;
class NPCBombConfig;

struct NpcBombCommand {
    vec3 MoveWorldDir{0}; // over the ground; zero: it stands
    bool WantFly = false, WantThrow = false;
    vec3 AimPoint{0}; // what it looks at while it stands
};

// What a bot knows while it plays.
class BombNpcContext {
public:
    BombNpcContext(const AdvancedBombBrain& brain, Ref<NPCBombConfig> config, Ref<SceneObject> target,
                   LayerMask groundMask, const Bounds& digableRange)
        : brain(brain), config(config), target(target), groundMask(groundMask), digableRange(digableRange) {}
    const AdvancedBombBrain& Brain() const { return brain; }
    const NPCBombConfig& Config() const { return *config; }
    Ref<SceneObject> Target() const { return target; }          // the player; it may be none
    LayerMask GroundMask() const { return groundMask; }         // what it flies over when that is in its way
    const Bounds& DigableRange() const { return digableRange; } // where it goes by itself
    bool IsFlying() const { return isFlying; }
    float WorldY() const { return worldY; }
    void SetWorldState(bool flies, float height) { isFlying = flies, worldY = height; }
    void SetTarget(Ref<SceneObject> newTarget) { target = newTarget; }

private:
    const AdvancedBombBrain& brain;
    Ref<NPCBombConfig> config;
    Ref<SceneObject> target;
    LayerMask groundMask;
    Bounds digableRange;
    bool isFlying = false;
    float worldY = 0;
};

class IBombState {
public:
    virtual ~IBombState() = default;
    virtual NpcBombCommand GetCommand() = 0; // once a frame: what it throws is gone
};

// Now and then a bot thinks of throwing, and perhaps it throws several bombs, as fast as they come to hand.
class BaseBombLogic : public IState, public IBombState {
public:
    explicit BaseBombLogic(const BombNpcContext& context) : _context(context) {}
    void Tick(float) override { UpdateBombLogic(); }

    virtual void ResetBombLogic(); // it throws nothing, and thinks of it only after a while
    virtual void UpdateBombLogic();
    virtual bool ShouldThrowNow(); // never where it would harm somebody
    virtual vec3 GetThrowDirection() const { return _throwDirection; }
    virtual void SetThrowDirection(vec3 direction) { _throwDirection = normalized(direction); }
    virtual void StartBombSequence(int bombCount, vec3 direction); // at once
    virtual bool IsIdleState() const { return false; }
    virtual bool IsWanderingState() const { return false; }
    virtual vec3 GetNewThrowDirection() const; // any
    virtual bool ShouldFlyNow() const { return false; }

protected:
    bool IsThrowing() const { return _bombsToThrow > 0; }
    vec3 Here() const;
    // Away from the player, whom nobody hides from the eye: 1 where he stands, zero where there is room enough.
    vec3 OutOfPlayersWay() const;

    const BombNpcContext& _context;
    vec3 _throwDirection = axisForward;

private:
    void DecideLater();
    int _bombsToThrow = 0;
    bool _hasThrown = false; // in this direction
    double _nextThrowTime = 0, _nextDecisionTime = 0;
};

class IdleBombState : public BaseBombLogic {
public:
    using BaseBombLogic::BaseBombLogic;
    void OnEnter() override;
    NpcBombCommand GetCommand() override;
    bool ShouldStartWandering() const;
    bool IsIdleState() const override { return true; }

private:
    double _stateStartTime = 0;
};

// Goes somewhere and has a rest there.
class WanderBombState : public BaseBombLogic {
public:
    using BaseBombLogic::BaseBombLogic;
    void OnEnter() override;
    void Tick(float dt) override;
    bool CanExit() override; // when it has rested
    NpcBombCommand GetCommand() override;
    vec3 TargetPosition() const { return _targetPosition; }
    bool IsMoving() const { return !_hasReachedTarget; }
    bool IsWanderingState() const override { return IsMoving(); }
    vec3 GetNewThrowDirection() const override;
    bool ShouldFlyNow() const override { return _isClimbing; } // something is in its way
    void StartNewWanderCycle();

private:
    vec3 NewTarget() const;
    vec3 RoundHoles(vec3 direction);
    bool IsFree(vec3 direction, float length) const; // for its whole body
    vec3 MoveDirection() const;

    vec3 _targetPosition{0}, _cachedMoveDirection{0};
    bool _hasReachedTarget = false, _isClimbing = false;
    vec3 _lastPlace{0}; // that it got away from, and when
    double _lastTime = 0, _idleStartTime = 0;
    int _turn = 0; // degrees beside its way, and since when
    double _turnTime = 0;
};

} // namespace BombMode::Character::NPC
