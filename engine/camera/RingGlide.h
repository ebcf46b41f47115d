// The soft way of a rig from one view to another: to a ring of its own, and round to another side. Fingers may turn it
// meanwhile.
#pragma once
#include "engine/camera/OrbitRig.h"

class RingGlide {
public:
    OrbitRig::Ring ring; // where it is now; for the rig, or mixed with others before

    void start(const OrbitRig& rig, const OrbitRig::Ring& goal, float heading, float seconds); // degrees
    void turnTo(const OrbitRig& rig, float heading); // degrees: its goal moves meanwhile
    void advance(OrbitRig& rig, float dt);
    bool isDone() const { return way >= 1; }
    const OrbitRig::Ring& goal() const { return to; }

private:
    OrbitRig::Ring from, to;
    float turn = 0;    // degrees of the whole way round
    float way = 1;     // part of it that is done
    float seconds = 0; // from one to the other
};
