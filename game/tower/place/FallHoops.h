// Hoops hang in the air before a tower, for whoever has leapt off it from high up: they are there, one below the other,
// wherever he falls, down to the path.
#pragma once
#include "engine/scene/Component.h"

class TessarCharacter;

class FallHoops : public Component {
    COMPONENT(FallHoops, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void LeadToPath(const TessarCharacter& player) const;
    void Ring(const TessarCharacter& player);

    Ref<SceneObject> _row; // upwards from its place
    float _every = 9;      // metres from one to the next
    int _colors = 7;       // that follow each other
    float _below = 90;     // metres that they reach down from him

    int next = 0; // the one that he comes to
    double lastRing = -INFINITY;
};
