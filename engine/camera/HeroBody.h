// Tells the eye where its hero's body is: everything else that would hide him gives way, but for his things.
#pragma once
#include "engine/base/Maths.h"

class ModelRenderer;
class SceneObject;

class HeroBody {
public:
    void show(const SceneObject& hero, bool looksOn, float dt);
    bool isKnown() const { return bool(figure); }
    bool isOnGround() const;

private:
    void find(const SceneObject& hero);

    Ref<ModelRenderer> figure;
    Bounds bounds;       // as its model has them
    float sinceLook = 0; // seconds
};
