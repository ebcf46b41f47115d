// Rows of sights leave room for who flies, and at the top for his friend's cloud: behind them they would seem to go
// through both.
#pragma once
#include "engine/scene/Component.h"

class ModelRow;

class SightsMakeWay : public Component {
    COMPONENT(SightsMakeWay, Component)
    void onFirstFrame() override;
    void onAfterFrame() override;

    struct Sight {
        Ref<ModelRow> row;
        vec3 home{0}; // below the same parent
        Glide aside;  // degrees round the eye
    };
    float Free(float side) const; // -1 to the left of him, 1 to the right
    void Place(Sight& sight, vec3 toHim, vec3 eye) const;
    void Return(); // he is down

    std::vector<Sight> _sights;
    float _falls = 0; // seconds
};
