// Turns with somebody who pushes his stick straight on, so that he gets where he is led: at once, if that lies more or
// less before him, or else only if he gets nowhere, or slides along a wall to the wrong side.
#pragma once
#include <optional>

#include "engine/base/Maths.h"

class WayOnFoot;

class RunningEye {
public:
    static bool goesOn(vec2 stick); // pushed straight ahead: he steers by himself otherwise
    // This stick brings him there, if that lies within so many degrees to each side. Otherwise he may run elsewhere,
    // until something holds him up. To be told in each frame in which he runs.
    void lead(vec2 stick, vec3 goal, float within);
    void keepView(); // that his finger has turned: for a while he may run elsewhere
    void stop() { led.reset(), run = {}; }

    // Degrees to turn in this frame, for who runs that way.
    float turn(vec3 place, vec3 ahead, WayOnFoot& way, float dt);
    vec3 next(vec3 place, vec3 goal, WayOnFoot& way) const; // where he runs first

private:
    struct Goal {
        vec3 place{INFINITY};
        float within = 0; // degrees
    };
    std::optional<Goal> led;   // in this frame
    vec3 ledTo{INFINITY};      // before
    double keptAt = -INFINITY; // on the game's clock

    struct {
        vec3 last{0};         // where he was
        float vain = 0;       // seconds in which he has hardly got on
        bool follows = false; // his way, as long as he runs on
        float speed = 0;      // degrees a second
    } run;
};
