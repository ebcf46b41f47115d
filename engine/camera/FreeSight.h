// Keeps an eye where it sees its hero, without ever jumping: before ground or a wall it comes near quickly, goes back
// softly, and turns up or aside where there is more room.
#pragma once
#include <array>

#include "engine/scene/SceneObject.h"

class FreeSight {
public:
    static constexpr float nearest = 1.2f; // metres; the eye would rather stand in a wall than in the hero's head

    float size = 0.3f;        // radius of the ball that must fit
    LayerMask walls{~0u};     // what is in the way
    Ref<SceneObject> ignored; // the hero himself

    // Where to stand, from `aim`, for somebody who would like to stand at `wish` from it.
    vec3 find(vec3 aim, vec3 wish, float dt);
    // The next place is found anew, without a glide from the last one.
    void forget() { share = 0; }

private:
    static constexpr int steps = 5, sides = 10;       // headings: from the wished one to 58 degrees higher, all round
    static vec2 heading(int i);                       // degrees beside and above the wished one, which is the first
    float free(vec3 aim, vec3 wish, vec2 turn) const; // the share of the way up to a wall
    void judge(int heading, vec3 aim, vec3 wish);
    vec3 soon(vec3 aim, float dt); // where the hero is about to be

    std::array<float, steps * sides> points{}; // how good each heading was when it was last looked at
    int chosen = 0, next = 1;
    vec2 turn{0}; // the present heading, on its way to the chosen one
    vec3 before{0};
    float share = 0; // of the wished way that the eye stands from its hero; 0 before the first place
};
