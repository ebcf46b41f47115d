// Those of a new pet's kind that the player has already: they hop up beside it and greet it, so the fifth is met by
// four.
#pragma once
#include "engine/assets/AssetLoad.h"

struct PetFamily {
    Ref<SceneObject> stage; // holds them; the rest is as it sees it
    int layer = 0;
    vec3 feet{0};     // of the new one
    float facing = 0; // degrees
    float size = 1;   // of the new one

    std::vector<AssetLoad> Call(const AssetRef& kind, int count) const; // never more than fit beside it

private:
    void Greet(SceneObject& one, int number) const;
};
