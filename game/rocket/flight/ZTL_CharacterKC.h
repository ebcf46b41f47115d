// Moves a character of the rocket spaces: on the ground it walks and jumps, in the air it goes exactly as its flight
// says.
#pragma once
#include "game/character/controller/KinematicWalker.h"

class ZTL_CharacterKC : public KinematicWalker {
    COMPONENT(ZTL_CharacterKC, KinematicWalker)
public:
    void SetInputs(vec3 way, bool jump);                     // over the ground, at most of length 1
    void SetSpeed(float metresPerSecond, float seconds = 0); // that it takes to get there
    float Gravity() const { return _gravity.y; }             // metres a second, each second
    float Height() const { return Motor()->height(); }

    // For the next step alone, whatever pulls or pushes.
    void Fly(vec3 velocity) { _flight = velocity; }
    void SetPlace(vec3 position, quat rotation);
    void Stop() { _isStopped = true; } // and whoever is in the air falls straight down
    void Unstop() { _isStopped = false; }
    Event<> OnJump, OnLanded; // the latter after a jump or a step down

private:
    void onCreate() override;
    void onFrame() override;
    void postGrounding(float dt) override;
    void updateRotation(quat& rotation, float dt) override;
    void updateVelocity(vec3& velocity, float dt) override;
    void afterUpdate(float dt) override { CountTimes(dt); }

    std::optional<vec3> _flight;
    float _wantedSpeed = 0, _speedChange = 0; // metres a second, each second
    bool _isStopped = false;
};
