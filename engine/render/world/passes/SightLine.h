// Finds what stands between the eye and its hero, or right before the eye, and has to give way.
#pragma once
#include "engine/render/world/View.h"

class SightLine {
public:
    explicit SightLine(const View& view);
    bool isWatching() const { return far > 0; }

    struct Thing {
        const Bounds& box;  // of its mesh ...
        const Bounds& body; // ... and without its foot
        const mat4& place;  // in the world
        vec3 center;
        float radius;
        bool isPosed, isPassing; // it moves its limbs; it is there for one frame
        bool isGoing;            // some of it has given way already
    };
    struct Way {
        float left = 1;     // of the whole thing
        bool opens = false; // shaders look at each point once more: `leftBefore` in FrameBlock.cpp
    };
    Way giveWay(const Thing& thing) const;

private:
    // Quick, and more often right than not.
    bool mayConcern(vec3 center, float radius) const;
    // Whether a box with its place in the world reaches into the window round the hero, or up to the eye.
    bool meets(const Bounds& box, const mat4& place) const;
    // Whether a round thing that fills its box hides more of him than his head or his feet.
    bool isHiddenBy(const Thing& thing) const;
    // Whether it is so near that one sees a blurred slab of it, and no thing.
    bool isAtEye(const Thing& thing) const;
    // Whether it takes up so much of the picture, nearer than he is, that one sees little else.
    bool fillsPicture(const Thing& thing) const;
    // What is left of somebody who stands inside him.
    float leftInside(vec3 center) const;
    // Whether somebody stands so near the eye that the picture would be his.
    bool isInTheWay(vec3 center) const;
    // Whether somebody beside the way would look half as large again as he does.
    bool isLarger(vec3 center) const;
    // Whether somebody whom it may concern takes his place in the picture.
    bool isBesideHim(vec3 center) const;

    vec3 eye, hero, half;
    float far; // from the eye to him
    bool isAlone;
    vec3 points[3]; // of his body, and a little before it
    static constexpr int across = 7, up = 5;
    vec3 picture[across * up]; // places spread evenly over it, a little before him
};
