// Finds the colliders within a sphere round its object: after each physics step, or when asked.
#pragma once
#include "engine/physics/Collider.h"

class RangeDetector : public Component {
    COMPONENT(RangeDetector, Component)
public:
    float radius() const { return _radius; }
    void setRadius(float metres) { _radius = metres; }

    void cast(); // looks now, also while it is switched off
    // In the order in which they came into range.
    const std::vector<Ref<Collider>>& colliders() const { return found; }
    bool contains(Ref<Collider> collider) const;
    Event<Ref<Collider>> onDetected; // for each that wasn't there at the last look

private:
    void onDisable() override { found.clear(); }
    void onStep(float dt) override { cast(); }

    float _radius = 1; // metres
    LayerMask _layers{~0u};
    bool _triggers = false; // whether triggers count too
    int _most = 0;          // that it knows at a time, the nearest ones; 0: all
    std::vector<Ref<Collider>> found;
};
