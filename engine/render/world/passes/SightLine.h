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
};

class SightLine {
public:
    using Thing = SightThing;
    explicit SightLine(const View& view);
    bool isWatching() const { return far > 0; }

    struct Way {
        float left = 1;     // of the whole thing
        bool opens = false; // shaders look at each point once more: `leftBefore` in FrameBlock.cpp
    };
    // To be shown everything first: what he stands at or is led to stays, with all that stands on it. Only in large
    // things a window opens round him. What is slim goes when he stands behind it.
    void findHis(const Thing& thing);
    Way giveWay(const Thing& thing) const;
    // Where in the picture it is, nearer than he, a bit for each place. All, if it hides him or what he is led to.
    uint64_t coveredBy(const Thing& thing) const;
    static constexpr int across = 7, up = 5;

private:
    // Quick, and more often right than not.
    bool mayConcern(vec3 center, float radius) const;
    // Whether a box with its place in the world reaches into the window round the hero, or up to the eye.
    bool meets(const Bounds& box, const mat4& place) const;
    bool isHis(const Thing& thing) const;
    float leftOf(const Thing& thing, bool meetsIt) const;
    bool hidesGoal(const Thing& thing) const;
    // How much of him a round thing hides that fills its box, or one so many metres wider: head, middle and feet.
    int hiddenBy(const Thing& thing, float wider) const;
    // Whether it is more than his head or his feet.
    bool isHiddenBy(const Thing& thing) const;
    // Whether a small one hides as much as an arm: no window opens in it.
    bool hidesPart(const Thing& thing) const;
    // Whether a tree before him hides what he holds.
    bool hidesHands(const Thing& thing) const;
    bool isBehindHim(vec3 center) const;
    // Whether it is so near that one sees a blurred slab of it, and no thing.
    bool isAtEye(const Thing& thing) const;
    // Whether it takes up more than that part of the picture, nearer than he is.
    bool fillsPicture(const Thing& thing, float most) const;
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
    std::optional<vec3> goal;
    std::vector<Bounds> his;   // in the world
    vec3 points[3];            // of his body, and a little before it
    vec3 picture[across * up]; // places spread evenly over it, a little before him
};
