// A giant thing that the player's blasts throw about. It stays in the field.
#pragma once
#include "game/dig/place/GiantThing.h"

class BlownThing : public GiantThing {
    COMPONENT(BlownThing, GiantThing)
public:
    using GiantThing::Middle;
    float Felt(vec3 blast, float radius) const; // part of its strength

private:
    void onFirstFrame() override;
    void onStep(float dt) override;
    bool StandsOnGround() const override { return _feels <= 0; }
    bool LeavesShafts() const override { return false; }
    void BlowAway(vec3 blast, float radius);
    void StayInField(float dt);
    void Hurry(float dt);

    float _blown = 24;   // metres a second that a blast right beside it throws it
    float _feels = 0;    // metres further off than others it still feels one: it stands on them
    vec3 _entrance{0};   // the field's corner where players come in
    float _inTheWay = 0; // seconds that it has been lying near there
};
