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

class AdvancedBombBrain : public Component {
    COMPONENT(AdvancedBombBrain, Component)
public:
    void SetConfig(Ref<NPCBombConfig> newConfig) { config = newConfig; }
    void SetLimitRange(const Bounds& range) { digableRange = range; } // where it goes by itself
    NpcBombCommand Tick(float dt);

    const NPCBombConfig& Config() const { return *config; }
    const Bounds& DigableRange() const { return digableRange; }
    LayerMask GroundMask() const { return groundMask; }
    Ref<SceneObject> Player() const { return player; }
    Ref<RivalGround> Ground() const { return ground; }
    bool MayThrow(vec3 ahead) const; // nobody minds where its bomb would burst
    float ThrowDuration() const;     // seconds from one bomb of a burst to the next

private:
    void onFirstFrame() override;

    Ref<NPCBombConfig> config; // the spawner may bring another one
    LayerMask groundMask{~0u}; // what it flies over when that is in its way
    Bounds digableRange{vec3(-5), vec3(5)};

    Ref<Movement::BombControllerCooldownIntegration> cooldownIntegration;
    Ref<Movement::BombController> thrower;
    Ref<SceneObject> player;
    Ref<RivalGround> ground;
    IdleBombState _idleState{*this};
    WanderBombState _wanderState{*this};
    std::optional<StateMachine> _fsm;
};

} // namespace NPC
} // namespace BombMode::Character
