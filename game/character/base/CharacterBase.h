// What every part of a character, its camera and its controls know of it: where its parts are, and how it dies and
// comes back.
#pragma once
#include "engine/physics/KinematicMotor.h"
#include "game/core/components/CachedComponent.h"
#include "game/hub/shared/CharacterType.h"

class CharacterAnimator;
class CharacterFallDetector;
class CharacterRenderer;
class RigidBody;

class CharacterBase : public CachedComponent {
    COMPONENT(CharacterBase, CachedComponent)
public:
    Event<> EventDeath, EventRevive;

    virtual void Kill() = 0;
    virtual void Death() = 0; // nothing for the dead
    virtual void Revive(vec3 position, quat rotation) = 0;
    virtual void Stop() = 0; // stands still until Unstop
    virtual void Unstop() = 0;
    virtual void Victory() = 0;
    virtual vec3 BaseVelocity() const = 0; // metres a second
    virtual bool IsStableOnGround() const = 0;
    virtual bool IsClimbingLadder() const = 0;
    virtual bool IsState(std::string_view stateName) const = 0; // "Normal" or "Death"
    void SetEnabled(bool isEnabled);                            // whether it moves at all
    void SetLayer(int layer) { object().setLayer(layer); }      // until its next life

    bool IsPlayer() const { return _type == CharacterType::Player; }
    CharacterType Type() const { return _type; }
    // On the own object or below. The first two stand beside their classes.
    Ref<CharacterRenderer> Renderer() const;
    Ref<CharacterAnimator> Animator() const;
    Ref<KinematicMotor> Motor() const { return get<KinematicMotor>(); }

    // Given, and not called by the game yet
    bool IsType(CharacterType type) const { return _type == type; }
    Ref<CharacterFallDetector> FallDetector() const;
    Ref<RigidBody> Rigidbody() const;
    // Beside it and below, or else above.
    template<class T> Ref<T> GetComponentCached() const {
        const Ref<T> below = GetComponentInChildrenCached<T>();
        return below ? below : GetComponentInParentCached<T>();
    }
    template<class T> Ref<T> GetComponentInChildrenCached() const { return object().getBelow<T>(); }
    template<class T> Ref<T> GetComponentInParentCached() const { return object().getAbove<T>(); }
    template<class T> Ref<T> GetInterfaceInChildrenCached() const { return object().getBelow<T>(true); }
    template<class T> Ref<T> GetInterfaceInParentCached() const { return object().getAbove<T>(); }

protected:
    void onCreate() override { _layerMask = object().layer(); }

    int _layerMask = 0; // that it came with

private:
    CharacterType _type = CharacterType::Npc;
};

// Given, and not called by the game yet
namespace CharacterExtensions {
inline bool IsValid(const Ref<CharacterBase>& character) { return character && character->object().active(); }
inline bool IsAlive(const Ref<CharacterBase>& character) { return IsValid(character) && !character->IsState("Death"); }
} // namespace CharacterExtensions
