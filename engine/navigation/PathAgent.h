// Finds its way over the WalkGround; whoever moves the object asks it each time where to go.
#pragma once
#include "engine/scene/Component.h"

class PathAgent : public Component {
    COMPONENT(PathAgent, Component)
public:
    // May be called each frame with a goal that moves.
    void setDestination(vec3 goal) { this->goal = goal; }
    void stop();
    bool isAsking() const { return asking || goal != asked; } // the answer comes later
    // Level, in metres a second. Zero: there is no way, or not yet, or it is there.
    vec3 desiredVelocity();

private:
    void onFrame() override;
    void onDisable() override;
    Task<> ask(vec3 to);

    float _speed = 4.5f;
    std::optional<vec3> goal, asked;
    bool asking = false;
    double nextAsk = 0;        // game time
    std::vector<vec3> corners; // still ahead, the last one first
};
