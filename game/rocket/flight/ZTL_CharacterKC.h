// Moves a character of the rocket spaces: it walks, jumps, and in the air goes exactly as its flight says.
#pragma once
#include "engine/physics/KinematicMotor.h"

class ZTL_CharacterKC : public Component, public MotorController {
    COMPONENT(ZTL_CharacterKC, Component)
public:
    void SetInputs(vec3 way, bool jump); // over the ground, at most of length 1
    float Speed() const { return _stableMoveSpeedMax; }
    void SetSpeed(float metresPerSecond, float seconds = 0); // that it takes to get there
    float Gravity() const { return _gravity; }               // metres a second, each second
    float Height() const { return _motor->height(); }
    bool IsStableOnGround() const { return _motor->ground.stable; }

    // For the next step alone, whatever pulls or pushes.
    void Fly(vec3 velocity) { _flight = velocity; }
    void SetPlace(vec3 position, quat rotation);
    void Stop() { _isStopped = true; } // and whoever is in the air falls straight down
    void Unstop() { _isStopped = false; }
    Event<> OnJump;

private:
    void onCreate() override;
    void onFrame() override;
    void updateRotation(quat& rotation, float dt) override;
    void updateVelocity(vec3& velocity, float dt) override;
    void Walk(vec3& velocity) const;
    void Jump(vec3& velocity, float dt);

    float _stableMoveSpeedMax = 4.5f; // metres a second, in the air too
    float _orientationSharpness = 10; // the larger, the sooner it looks where it goes
    float _jumpUpSpeed = 11;
    float _jumpGraceTime = 0.5f; // seconds that a jump may come too early, or after the ground was left
    float _gravity = -30;

    Ref<KinematicMotor> _motor;
    vec3 _way{0};
    std::optional<vec3> _flight;
    float _wantedSpeed = 0, _speedChange = 0; // metres a second, each second
    float _sinceJumpWanted = 1e9f, _sinceGround = 0;
    bool _isStopped = false;
};
