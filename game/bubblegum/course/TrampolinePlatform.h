// Throws up whoever lands on it: players by their own strength, all others by how fast they came.
#pragma once
#include "engine/physics/Collider.h"
#include "engine/scene/SceneEvent.h"
#include "game/toolkit/audio/AudioCue.h"

namespace Game::Pelodrin::PhysicsCharacterController {
class CharacterManager;
}

namespace Game::Pelodrin::Platform {

class TrampolinePlatform : public Component, public CollisionListener {
    COMPONENT(TrampolinePlatform, Component)
public:
    // Who is near, and how fast he came, upwards.
    void Add(Ref<RigidBody> rb, float velocityY);
    void Remove(Ref<RigidBody> rb);
    // Metres that it throws a player with the balloon that he has now.
    static float ThrowHeight(const PhysicsCharacterController::CharacterManager& player);

private:
    static constexpr float playerStrength = 1.5f; // times the speed of his own jump

    void onCreate() override;
    void onCollisionEnter(Ref<SceneObject> other) override;
    void onFrame() override;
    struct Guest {
        Ref<RigidBody> body;
        float velocityY;
    };
    void Throw(const Guest& guest);
    const Guest* Player() const; // when he is near
    void ThrowWhoRunsOnTheSpot();

    float reboundStrength = 0.5f;                               // share of their speed that others get back
    Ref<Jorrin::JorrinFramework::Audio::AudioCue> reboundSound; // of the player's throws
    Ref<SceneObject> visual;                                    // gives way and swings back
    SceneEvent onReturned;                                      // its throw has brought the player nowhere
    std::vector<Guest> _guests;
    Ref<PhysicsCharacterController::CharacterManager> _thrown; // the player, until he stands somewhere
    double _thrownAt = 0, _heldSince = 0;                      // game time: it began to keep a runner on the spot
};

// Tells the trampoline on its object who comes, and slows down those who fall fast.
class TrampolineSensor : public Component, public TriggerListener {
    COMPONENT(TrampolineSensor, Component)
    void onCreate() override;
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;

    float velocityDampeningThreshold = -20; // metres a second, upwards
    float velocityDampeningFactor = 0.5f;
    Ref<TrampolinePlatform> _trampolinePlatform;
};

} // namespace Game::Pelodrin::Platform
