// Carries its camera round a target: up and down between three rings, and past walls.
#pragma once
#include "engine/camera/CameraView.h"
#include "engine/camera/HeroBody.h"
#include "engine/camera/RestingEye.h"
#include "engine/camera/RunningEye.h"
#include "engine/camera/SightRound.h"
#include "engine/navigation/WayOnFoot.h"

class OrbitRig : public CameraView {
    COMPONENT(OrbitRig, CameraView)
public:
    struct Ring {
        RECORD(Ring)
        float height = 0, radius = 1; // metres, from the target
        vec3 aim{0}; // looked at in place of the target: metres to the right, up and ahead as the eye sees it
        // Seconds in which the rig catches up with its target, to the right, up and ahead.
        vec3 damping{0};
    };
    Ring _top{4.5f, 4}, _middle{2.5f, 6}, _bottom{0.4f, 5};
    RunningEye running; // is told where he is led as he runs

    static Ref<OrbitRig> main(); // of the player's eye; maybe none
    Ref<SceneObject> target() const { return _target; }

    float horizontal() const { return _horizontal; } // degrees round the target; 0 looks along +z
    void setHorizontal(float degrees) { _horizontal = wrap(degrees, 360); }
    float vertical() const { return _vertical; } // from the bottom ring, 0, to the top one, 1
    void setVertical(float part) { _vertical = clamp01(part); }

    // How hard each axis is pushed, until the next call: 1 turns by its full speed.
    void push(vec2 input) { input_ = input; }
    // The target was put elsewhere: the rig goes along as if nothing had happened.
    void targetMoved(vec3 by) { followed += by, sight.moved(by); }
    // There at once; orbiting goes on from where that pose lies on the rings.
    void forcePose(vec3 position, quat rotation);
    void setCollides(bool collides) { _collides = collides; } // walls are in the way
    // When he rests, to see him and where he is led. Each time that it may again, it looks anew.
    void setGoesRound(bool goes) { goesRound = goes; }
    // What he sees then, unless he is led elsewhere.
    void setNext(const Ref<SceneObject>& place) { comesNext = place; }
    // Round that place it stays within so many metres as it goes round him.
    void setYard(vec3 middle, float radius) { yard = {middle, radius}; }
    // What he has in his hands hides one half of the picture: where he is led belongs into the free one.
    void setHolds(bool holds) { holdsMuch = holds; }
    static vec3 beside(const Ring& ring);                         // what is looked at, as the eye sees it
    float wayTo(vec3 goal);                                       // degrees in which he runs there first
    static void setCovered(bool covered) { isCovered = covered; } // by a window: then no eye turns by itself
    static bool covered() { return isCovered; }

private:
    void onDisable() override;
    void onAfterFrame() override;
    Ring ring(float part) const;              // between the three
    void goAlong(float dt);                   // who runs on
    void goRound(const Ring& ring, float dt); // who stands still
    SightRound sightRound(const Camera& camera, const View& now, const Ring& ring);
    vec3 placeOn(const Ring& ring, quat heading) const; // from what it looks at
    void catchUp(vec3 damping, quat heading, float dt);
    quat calm(vec3 way, float dt);
    void widen(float degrees);

    Ref<SceneObject> _target;
    vec3 _aim{0, 1, 0}; // what it looks at, from the target
    float _horizontal = 0, _vertical = 0.5f;
    vec2 _speed{300, 2}; // degrees and parts a second
    bool _collides = true;
    float _size = 0.3f; // of the ball that walls keep out
    LayerMask _walls{~0u};
    Ref<SceneObject> _hero; // with his body and his things; none: the target
    vec2 input_{0};
    vec3 followed{0}; // where the target seems to be
    bool follows = false;
    bool forced = false;
    float widened = 0;        // degrees, of the view angle
    std::optional<vec2> look; // down and round: degrees
    float lastHorizontal = 0;
    FreeSight sight;
    RestingEye resting;
    WayOnFoot way;
    bool goesRound = true;
    inline static bool isCovered = false;
    Ref<SceneObject> comesNext;
    Yard yard;
    bool holdsMuch = false;
    HeroBody body;
};
OrbitRig::Ring mix(const OrbitRig::Ring& from, const OrbitRig::Ring& to, float part);
