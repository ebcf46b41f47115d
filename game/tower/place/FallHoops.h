// Hoops hang in the air before a tower. They are seen by whoever has leapt off it from high up: the wind carries him
// away from the walls and into their middle, and he falls through them to the ground.
#pragma once
#include "engine/scene/Component.h"

class TessarCharacter;

class FallHoops : public Component {
    COMPONENT(FallHoops, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void Carry(const TessarCharacter& player) const;
    void Ring(float height);

    Ref<SceneObject> _row; // upwards from its place
    float _every = 9;      // metres from one to the next
    int _colors = 7;       // that follow each other
    float _below = 90;     // metres that they reach down from him

    int next = 0; // the one that he comes to
    double lastRing = -INFINITY;
};
