// Walks from place to place and back again, never quite the same way.
#pragma once
#include "game/hub/walking/Walkers.h"

namespace DiggerMode::NPC {

class NPCPatrolController : public Stroller {
    COMPONENT(NPCPatrolController, Stroller)
public:
    // In the world. It begins with the nearest, as there may be no straight way to the others.
    void SetPatrolPoints(const std::vector<vec3>& points);

private:
    vec2 NextPlace() override;

    float patrolRandomRadius = 2.5f; // metres round each place
    vec2 moveSpeedRange{1.5f, 3};    // metres a second: everybody has a pace of his own

    size_t currentPatrolIndex = 0;
    bool pingPongReverse = false;
};

} // namespace DiggerMode::NPC
