// Finds what stands between the eye and its hero, or right before the eye, and has to give way.
#pragma once
#include "engine/render/world/View.h"

// Whatever may give way.
struct SightThing {
    const Bounds& box;  // of its mesh ...
    const Bounds& body; // ... and without its foot
    const mat4& place;  // in the world
    vec3 center;
    float radius;
    bool isPosed, isPassing; // it moves its limbs; it is there for one frame
    bool isPlant;            // it gives way to the wind
    bool isGoing;            // some of it has given way already
    bool givesWay;           // else the eye has to go round it
};

class SightLine {
public:
    using Thing = SightThing;
    explicit SightLine(const View& view);
    bool isWatching() const { return far > 0; }

    static constexpr float ghost = 0.25f; // of what hides him is left: one still knows what stands there
    struct Way {
        float left = 1;     // of the whole thing
        bool opens = false; // shaders look at each point once more: `leftBefore` in FrameBlock.cpp
    };
    // What hides him is seen through while it does: trees, stalls and people as a whole, as half of one with a window
    // in it looks worse than a faint one. In larger things a window opens round him. All else stays, however near.
    Way giveWay(const Thing& thing) const;
    // Where in the picture it is, nearer than he, a bit for each place. All, if it hides him or what he is led to.
    uint64_t coveredBy(const Thing& thing) const;
    static constexpr int across = 9, up = 7;

private:
    // Quick, and more often right than not.
    bool mayConcern(vec3 center, float radius) const;
    // Whether a box with its place in the world reaches into the window round the hero, or up to the eye.
    bool meets(const Bounds& box, const mat4& place) const;
    bool hidesGoal(const Thing& thing) const;
    // Whether a round thing that fills its box hides more of him than his head or his feet; or these, where it stays.
    bool isHiddenBy(const Thing& thing) const;
    bool isBehindHim(vec3 center) const;
    // Whether the eye looks out of it, or would cut it.
    bool isAtEye(const Thing& thing) const;
    // Whether somebody stands so near the eye that the picture would be his; or anything, where more than he matters.
    bool isInTheWay(const Thing& thing) const;
    // Whether somebody whom it may concern takes his place in the picture.
    bool isBesideHim(vec3 center) const;

    vec3 eye, hero, half;
    float far; // from the eye to him
    bool isAlone, looksPast;
    std::optional<vec3> goal;
    vec3 points[3];            // his feet, hips and face, and a little before them
    vec3 picture[across * up]; // places spread evenly over it, a little before him
};
