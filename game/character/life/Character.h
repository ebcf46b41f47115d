// A character that walks by a CharacterKC: it lives, dies, comes back, and can walk somewhere by itself.
#pragma once
#include "engine/base/CValue.h"
#include "engine/task/Task.h"
#include "game/character/base/CharacterComponent.h"
#include "game/character/controller/CharacterKC.h"
#include "game/hub/walking/Touching.h"

// What stands in a character's way and answers to it.
class Character;
using ICharacterCollidable = Touchable<Character>;

ENUM(CharacterState, Normal, Death)

class Character : public CharacterBase, public Touching<Character> {
    COMPONENT(Character, CharacterBase)
public:
    Ref<CharacterKC> Controller() const { return get<CharacterKC>(); }

    void Kill() override { Death(); }
    void Death() override;
    void Revive(vec3 position, quat rotation) override;
    void Stop() override { Controller()->Stop(); }
    void Unstop() override { Controller()->Unstop(); }
    void Victory() override;
    vec3 BaseVelocity() const override { return Motor()->baseVelocity; }
    bool IsStableOnGround() const override { return Motor()->ground.stable; }
    bool IsClimbingLadder() const override {
        return Controller()->StateCurrent() == CharacterKC::State::ClimbingLadder;
    }
    bool IsDead() const { return _isDead; }
    bool IsState(std::string_view stateName) const override { return nameOf(_state) == stateName; }

    void SetLockControl(bool isLocked); // of whoever steers it
    void SetPositionAndRotation(vec3 position, quat rotation) { Motor()->setPose(position, rotation); }
    void SetPosition(vec3 position) { Motor()->setPosition(position, false); }

    // Given, and not called by the game yet
    void DisableDieByFalling();
    // For whoever stages it: neither death nor a new life changes this one.
    CharacterState State() const { return _state; }
    void SetState(CharacterState state) { _state = state; }
    Event<> EventCrouching; // for whoever makes it crouch
    Event<bool> EventObligeCrouching;
    // Walks there instead of the player, as near as `stopThreshold`, and stands there for `postInterval` seconds.
    // Another walk breaks it off, and so does a new life.
    void MoveOverrideTo(vec3 destination, float stopThreshold, std::function<void()> onComplete = {},
                        std::function<void()> onBreak = {}, float postInterval = 0);

private:
    Task<> Walk(vec3 destination, float stopThreshold, float postInterval);
    void BreakWalk();
    void Restore();

    bool _isDead = false;
    CharacterState _state = CharacterState::Normal;
    TaskHandle _walk;
    std::function<void()> _onMoveOverrideComplete, _onMoveOverrideBreak;
};

// Whether a character has a jetpack on its back. Its jump button lifts it then.
class CharacterBooster : public CharacterComponent {
    COMPONENT(CharacterBooster, CharacterComponent)
public:
    Event<> EventBoosterUpdate;

    CValue<bool>& BoosterJetpackEnabled() { return _boosterJetpackEnabled; }

    // Given, and not called by the game yet
    void DeactiveBooster();

private:
    void onFrame() override;

    CValue<bool> _boosterJetpackEnabled{false};
    Ref<SceneObject> _flames; // burn as long as it lifts
};
