// Somebody who knows where he wants to go: pushes the stick so that the hero gets there, round what stands in the way.
#pragma once
#include <optional>
#include <string>

#include "engine/base/Maths.h"

class Walker {
public:
    static std::optional<vec3> ledTo(); // what the game leads the hero to now

    // The stick for this frame, each way up to 1; none when he has got there.
    std::optional<vec2> push(vec3 place, double seconds);
    bool isStuck() const { return stands > 3; } // though he pushes
    std::string where() const;                  // he stands, and how far it is

private:
    vec3 at{0}, restedAt{0}, next{0};
    float left = 0;                   // metres, along the ground
    double stands = 0, sinceLook = 1; // seconds
};
