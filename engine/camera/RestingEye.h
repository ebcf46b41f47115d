// Goes round somebody who stands still, once, to where nothing hides him or fills the picture, and one sees what he is
// led to. While he walks, or somebody else turns the eye, it leaves it alone.
#pragma once
#include <functional>

#include "engine/base/Maths.h"

class RestingEye {
public:
    // How much of the picture something else would fill from so many degrees further round; 1 when it hides him, and at
    // least 0.7 where one doesn't see what he is led to.
    using Judge = std::function<float(float degrees)>;
    // Degrees to turn in this frame, from a heading, round somebody at that place.
    float turn(vec3 place, float heading, const Judge& judge, float dt);
    void leadTo(vec3 goal); // for each it may go round him anew
    // In place of that while fingers are busy. Whoever turns the eye with them keeps his view until he goes elsewhere.
    void wait(vec3 place, float heading, bool drags);

private:
    void look(const Judge& judge);

    vec3 stand{INFINITY}, before{0}; // where it last went round him; where he was in the last frame
    vec3 ledTo{INFINITY};            // before
    float expected = 0;              // degrees, unless somebody else turns it
    float rested = 0;                // seconds
    int looks = 0;                   // headings that it has judged
    bool isHidden = false;           // where it stands
    float best = 0, least = 0;       // degrees, and what is in the way there
    float goal = 0, way = 0;         // degrees; part of them that it has gone
    float drift = 0;                 // degrees that it has gone round him in all
};
