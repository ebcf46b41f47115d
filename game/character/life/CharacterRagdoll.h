// At the root of a figure that tumbles away like a toy when its character dies.
#pragma once
#include "engine/scene/Component.h"

class CharacterRagdoll : public Component {
    COMPONENT(CharacterRagdoll, Component)
public:
    void Explode(); // the figure moves no longer by itself, and falls as a whole

private:
    float _explodeForce = 1000; // newtons, for one step
    float _explodeRadius = 10;  // metres
    float _mass = 4;            // kilograms
    float _height = 1.6f;       // metres
};
