// Keeps an eye where it sees its hero: in the air, not in ground, walls or his head, and without jumps. Before a wall
// it comes near quickly, goes back softly, and turns to where there is more room. Only who is out of sight for too long
// is sought right through the walls.
#pragma once
#include <array>

#include "engine/camera/KnownCasts.h"

class FreeSight {
public:
    float size = 0.3f;        // radius of the ball that must fit
    LayerMask walls{~0u};     // what is in the way
    Ref<SceneObject> ignored; // the hero himself

    // Where to stand, from `aim`, for somebody who would like to stand at `wish` from it.
    vec3 find(vec3 aim, vec3 wish, float dt);
    // Whether nothing at all is in the way there.
    bool hasRoom(vec3 aim, vec3 wish) { return free(aim, wish, vec2(0)) >= 1; }
    bool cut() const { return isCut; } // the last place was found anew: no glide led there
    // The next place is found anew, without a glide from the last one.
    void forget();
    // The world was put elsewhere, with all that is in it.
    void moved(vec3 by);

private:
    static constexpr int steps = 5, sides = 10; // headings: the wished slope and four others, all round
    static vec2 heading(int i, vec3 wish);      // degrees beside and above the wished one, which is the first
    CastHit meet(vec3 from, float radius, vec3 way, float length);
    // The share of the way up to a wall, as far as it matters.
    float free(vec3 aim, vec3 wish, vec2 turn, float most = 1);
    void judge(int heading, vec3 aim, vec3 wish);
    void choose(vec3 aim, vec3 wish, bool first);
    void turnTo(vec2 goal, vec3 wish, float dt);
    void comeTo(float room, float length, float dt); // a share of the wished way, which is so long
    vec3 soon(vec3 aim, float dt);                   // where the hero is about to be
    // The next place on the way to another one; to an open one, or after the hero, when he is out of sight.
    vec3 follow(vec3 aim, vec3 place, vec3 open, float dt);
    // Through the air alone, along the walls, as near to a place as that leads.
    vec3 glide(vec3 from, vec3 to);

    struct {                                       // some are looked at in each frame
        std::array<float, steps * sides> points{}; // how good each was then
        int chosen = 0, next = 1;
    } headings;

    vec3 before{0}; // where the hero was
    // Where the eye stands: its heading, on the way to the chosen one, and its share of the wished way from him; 0
    // before the first place.
    vec3 eye{0};
    vec2 turn{0};
    float share = 0;
    bool isCut = false;
    bool outside = true; // of the walls; where none counted, the eye may stand in one, and leaves it straight
    struct Search {      // since it saw him last
        float seconds = 0;
        std::vector<vec3> trail; // his way
    } lost;
    KnownCasts casts; // since the hero has moved
};
