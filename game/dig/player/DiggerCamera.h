// Chooses how high the camera stands over a digger: far off for the first look at a world, nearer from the first tap or
// step on, steep where he digs, and beside him as soon as he is below the lawn, where the earth is cut open before him.
// Fingers may turn it all the same.
#pragma once
#include "engine/camera/OrbitRig.h"

class EarthCut;
class TerrainRuntime;

namespace DiggerMode::Character {
namespace Movement {
class DepthTracker;
class DigController;
class IDigController;
} // namespace Movement
class Dawdling;
class FieldGuide;
class LandingSpot;

class DiggerCamera : public Component {
    COMPONENT(DiggerCamera, Component)
public:
    struct Rings {
        RECORD(Rings)
        OrbitRig::Ring top, middle, bottom;
    };

protected:
    // What the eye looks at beside him, and how far it stands off.
    struct Shot {
        vec3 aim{0};    // metres to the right, up and ahead as the eye sees it
        float away = 1; // factor
    };
    void onFirstFrame() override;
    void onFrame() override;
    virtual Shot overLawn(float dt);
    virtual Shot inEarth(float dt);     // where it is cut open before him
    virtual bool looksDown() const;     // into the hole that he digs
    virtual bool staysOverLawn() const; // though he is in a hole
    bool leaps() const;
    float overBottom() const; // metres

    static constexpr float hall = 8;      // metres over the bottom, where it begins
    static constexpr float glides = 1.2f; // seconds from one distance to the next

    Ref<SceneObject> _digger;
    Ref<OrbitRig> _rig;
    Ref<Movement::DepthTracker> _depth;
    Ref<LandingSpot> _landing;
    Ref<Dawdling> _dawdling;
    Ref<EarthCut> _earth;
    Ref<TerrainRuntime> _ground;
    bool _arriving = true;   // until the first tap or step
    Glide _higher, _away{1}; // in the earth: metres up; factor

private:
    bool falls() const;
    void lookIntoEarth();
    float higher() const;   // metres over him that it looks, in the earth
    float distance() const; // factor, in the earth
    void raise();
    void showWayDown(float dt);
    void show(const Shot& lawn);

    // Parts of the way from the rig's bottom ring to its top one.
    float _walking = 0.5f, _digging = 0.8f;
    float _surfaceHeading = 0; // degrees, for who comes back from below
    float _market = 1;         // factor: how far it stands back outside the field
    float _time = 0.5f;        // seconds in which two thirds of a change are done
    Rings _inEarth;            // the rig's, where the earth is cut open
    float _inEarthFrom = 1.6f; // metres below the lawn: there it is cut open
    float _aside = 1.6f;       // metres that it looks to the right of him there

    Ref<Movement::IDigController> _tool;
    Ref<Movement::DigController> _pickaxe; // unless it throws bombs
    Ref<FieldGuide> _guide;
    Rings _onLawn;
    Glide _back{1}, _under; // factor for who is outside the field; metres that it looks down over the lawn
    Shot _shot;             // in the earth
    float _below = 0;       // part of the way from the lawn's rings to the ones in the earth
    float _wish = 0;        // where it stands or is on its way to
    float _rest = 0;        // of that way
    float _turning = 0;     // degrees a second, to his way down
};

} // namespace DiggerMode::Character
