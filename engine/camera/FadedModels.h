// An object that is partly seen through, with all below it, until it is shown whole again.
#pragma once
#include "engine/scene/SceneObject.h"

class SeenThrough;

struct FadedModels {
    explicit FadedModels(Ref<SceneObject> thing);
    void show(float part); // 1: as it was

    Ref<SceneObject> thing;
    float seen = 1;

private:
    std::vector<std::pair<Ref<SeenThrough>, float>> models; // with their own opacity
};
