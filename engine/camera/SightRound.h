// What an eye would see of its hero from further round him.
#pragma once
#include "engine/camera/FreeSight.h"
#include "engine/camera/GoalSight.h"
#include "engine/render/world/View.h"

class Camera;

struct Yard {
    vec3 middle{0};
    float radius = INFINITY; // metres
};

struct SightRound {
    const Camera& camera;
    FreeSight& sight;
    View now;
    vec3 hero;      // his middle
    vec3 wish;      // the eye, from there, where nothing is in its way
    vec3 look;      // what it looks at, from there
    vec3 next;      // where his way leads him first
    Yard yard;      // that the eye doesn't leave, unless he has
    bool holdsMuch; // on the side where the picture ends sooner

    // How much of the picture other things fill, and from so many degrees further round would: all of it, where the eye
    // has no room, or wouldn't see any more where he is led.
    float share() const;
    float shareFrom(float degrees) const;

private:
    View from(float degrees) const;
    bool leadsOn(const View& view, float aside = betweenButtons) const; // who is pushed straight on
    bool isFree(const View& view) const;                                // where he is led, from him and what he holds
    bool isInYard(const View& view) const;
    bool looksAlongFence(float degrees) const; // as far to where he is led as it may
    float shareIn(const View& view, bool isGoalSeen, float most = 1) const;
};
