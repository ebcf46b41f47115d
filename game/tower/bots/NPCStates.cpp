/*
 * Holds what a climber does in each state and when he passes to the next. Idle leads to Wander,
 * and Wander to Climb or back to rest. A jump off the ladder ends in Idle, or in Wander for those
 * who always climb; the roof leads others through Celebrate and Descend to Idle, as Talk does
 * after two seconds. The states move him only through the machine, whose StateTimer starts at 0 on
 * each entry. One object serves all visits to its state, so Enter has to renew what the last visit
 * left.
 */
#include "game/tower/bots/NPCStates.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

namespace RiridAzaDuvu::Character::NPC {

namespace {

class State : public INPCState {
public:
    explicit State(NPCStateMachine& npc) : npc(npc) {}

protected:
    // The machine owns its states, so it outlives this reference.
    NPCStateMachine& npc;
};

class NPCIdleState : public State {
    using State::State;
    // IdleTime draws anew on each call, so the draw is kept for the whole rest.
    void Enter() override { rest = npc.AlwaysClimb() ? 1 : npc.IdleTime(); }
    void Update() override {
        if (npc.StateTimer > rest) npc.ChangeState(NPCStateType::Wander);
    }
    float rest = 0; // seconds
};

class NPCWanderState : public State {
    using State::State;
    void Enter() override { ChooseTarget(); }
    void Update() override {
        stuckTimer += gameClock.deltaTime;
        // Measured from the last place that counted, not from the last frame, so slow steps add
        // up: at 0.05 m a second he passes 0.1 m after some two seconds, before the three that
        // make him stuck.
        if (distance(npc.object().position(), lastPosition) > 0.1f) {
            lastPosition = npc.object().position();
            stuckTimer = 0;
        }
        const bool hasArrived = !npc.IsMovingToTarget();
        // Climbing goes before tiredness, so he may still start when his 15 seconds are over. Who
        // always climbs does not rest on arrival but picks the next place.
        if (npc.CanStartClimbing())
            npc.ChangeState(NPCStateType::Climb);
        else if (npc.StateTimer > 15 || (hasArrived && !npc.AlwaysClimb()))
            npc.ChangeState(NPCStateType::Idle);
        else if (hasArrived || stuckTimer > 3)
            ChooseTarget();
    }
    void ChooseTarget() {
        const vec3 way = npc.TowerEntrance() - npc.object().position();
        // The ladder's foot lies more than 2 m below him. From a roof at 20 m with the foot at 0,
        // way.y is -20.
        const bool isOnRoof = way.y < -2;
        stuckTimer = 0;
        if (isOnRoof) return npc.MoveToPosition(npc.PlaceBesideWay()); // over its open side
        // Who always climbs goes to the ladder unless he is within 2 m of it; then he strolls off
        // and can come back from there. Others must be at home and have luck in the draw; away
        // from home they go back first.
        const bool wantsUp = npc.AlwaysClimb() ? glm::length(way) > 2
                                               : npc.IsAtHome() && gameRandom.range(0.f, 1.f) < npc.ClimbProbability();
        npc.MoveToPosition(wantsUp          ? npc.TowerEntrance()
                           : npc.IsAtHome() ? npc.GetRandomPositionInBounds()
                                            : npc.MovementOrigin());
    }
    vec3 lastPosition{0};
    float stuckTimer = 0; // seconds without a step
};

// Has two parts, told apart by IsJumpingOff: climbing to a drawn height, then falling until he
// stands.
class NPCClimbState : public State {
    using State::State;
    void Enter() override {
        startHeight = npc.object().position().y;
        climbHeightTarget = gameRandom.range(npc.Config().MinClimbHeiht(), npc.MaxClimbHeight());
        npc.ClimbController()->TryStartClimb();
    }
    void Update() override {
        Ref<Movement::ClimbController> ladder = npc.ClimbController();
        // Must come before the next check, which would send him to Idle in mid-air once he no
        // longer climbs.
        if (npc.IsJumpingOff()) return Fall();
        // Also catches a climb that did not start in Enter.
        if (!ladder->IsClimbing()) return npc.ChangeState(NPCStateType::Idle);
        const float height = npc.object().position().y - startHeight;
        if (height >= climbHeightTarget || npc.StateTimer > 30 || HasHadEnough(height)) return JumpOff();
        ladder->HandleClimbing(1);
    }
    // Drawn every frame between 3 m and nine tenths of his goal: with a goal of 10 m, from 3 to 9
    // m. At a probability of 0.01 and 60 frames a second, he lets go within a second in about 45%
    // of cases.
    bool HasHadEnough(float height) const {
        return !npc.AlwaysClimb() && npc.StateTimer > 5 && height > 3 && height < 0.9f * climbHeightTarget &&
               gameRandom.range(0.f, 1.f) < npc.Config().JumpOffProbability();
    }
    void JumpOff() {
        // Fall counts its seconds from the jump, not from the start of the climb.
        npc.StateTimer = 0;
        npc.JumpOffLadder();
    }
    void Fall() {
        const bool isLost = npc.StateTimer > 8;
        if (isLost) npc.ReturnToGround();
        // Ground contact in the first second does not count, as he has only just let go. After 8
        // seconds he is put back on the ground and goes on without this check.
        if (!isLost && (npc.StateTimer < 1 || !npc.Motor()->IsGrounded())) return;
        if (npc.AlwaysClimb()) return npc.ChangeState(NPCStateType::Wander);
        npc.ChangeState(NPCStateType::Idle);
        // Has to follow ChangeState, which clears the target. He walks home while he rests.
        npc.MoveToPosition(npc.MovementOrigin()); // the ladder's foot stays free
    }
    float startHeight = 0, climbHeightTarget = 0; // metres
};

// He turns to the player. What he says is for the log.
class NPCTalkState : public State {
    using State::State;
    void Enter() override {
        static const std::vector<std::string> chatMessages{"Race you to the top!", "I can see my house from up there.",
                                                           "One more climb, then a nap.", "Nice wings!",
                                                           "Is your pet ticklish?"};
        const std::string& message = effectRandom.pick(chatMessages);
        if (npc.showDebug) logDebug(npc.object().name() + ": " + message);
        if (!MRV_Static::TessarPlayer) return;
        // Without the height he stays upright, even when the player is far above him.
        const vec3 way = (MRV_Static::TessarPlayer->object().position() - npc.object().position()) * vec3(1, 0, 1);
        // Too short a way has no direction to normalise, so he keeps his own.
        if (glm::length(way) > 0.01f) npc.object().setRotation(lookRotation(glm::normalize(way)));
    }
    void Update() override {
        if (npc.StateTimer > 2) npc.ChangeState(NPCStateType::Idle);
    }
};

// On the roof: out of the way of who comes next, and then hands up.
class NPCCelebrateState : public State {
    using State::State;
    void Enter() override {
        const quat aside = fromEuler(0, gameRandom.range(-50.f, 50.f), 0);
        // Three metres on, up to 50 degrees to either side of where he faces. If that is out of
        // his bounds, he cheers where he stands.
        npc.MoveToPosition(npc.object().position() + npc.object().rotation() * (aside * vec3(0, 0, 3)));
    }
    void Update() override {
        if (npc.StateTimer > 1) Play("Cheer");
        if (npc.StateTimer > 3) npc.ChangeState(NPCStateType::Descend);
    }
    // Runs however the state ends, so that the cheer does not go on into the next one.
    void Exit() override { Play("Ground"); }
    void Play(AnimationName state) {
        if (auto animator = npc.object().getBelow<Animator>(true)) animator->fadeTo(state);
    }
};

// One hop more. The next stroll leads over the roof's rim.
class NPCDescendState : public State {
    using State::State;
    void Enter() override { hasJumped = false; }
    void Update() override {
        if (!hasJumped && npc.StateTimer > 0.5f) {
            hasJumped = true;
            npc.Motor()->JumpWithCustomForce(6);
        }
        // The hop comes after half a second; waiting for a full one gives him time to leave the
        // roof before ground contact counts.
        if (npc.StateTimer > 1 && npc.Motor()->IsGrounded()) npc.ChangeState(NPCStateType::Idle);
    }
    bool hasJumped = false;
};

} // namespace

// ChangeState uses the type's number as the index here. A new state needs its place in the enum,
// the same place here and a larger array.
std::array<std::unique_ptr<INPCState>, 6> makeStates(NPCStateMachine& npc) {
    return {std::make_unique<NPCIdleState>(npc),      std::make_unique<NPCWanderState>(npc),
            std::make_unique<NPCClimbState>(npc),     std::make_unique<NPCTalkState>(npc),
            std::make_unique<NPCCelebrateState>(npc), std::make_unique<NPCDescendState>(npc)};
}

} // namespace RiridAzaDuvu::Character::NPC
