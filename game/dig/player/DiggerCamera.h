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
} // namespace Movement
class Dawdling;
class LandingSpot;

class DiggerCamera : public Component {
    COMPONENT(DiggerCamera, Component)
public:
    struct Rings {
        RECORD(Rings)
        OrbitRig::Ring top, middle, bottom;
    };
    // In the earth, where no bombs fly: from now on it looks to his right, 1, or to his left, -1.
    void LookTo(float side) { _side = side; }

private:
    void onFirstFrame() override;
    void onFrame() override;
    void standBack(); // from a narrow picture, and from the stalls
    void lookUnderFeet();
    bool falls() const;
    bool seesBlast() const;
    void lookIntoEarth();
    void setBelow(float part);
    void keepToField();
    void turnToBlast(); // on the lawn, once he stands and his bomb has left the picture or lies in a hole
    void lookBack();    // to a bomb that he has passed
    void lookToBlast(); // in the earth
    std::optional<float> toHole(float size) const;
    void lookRound();         // there, without bombs
    float shot() const;       // factor: how far it stands off
    float overBottom() const; // metres
    bool nearsHall() const;   // from above
    float inHall() const;     // metres that it looks further down there, or over it
    void showRings();

    Ref<SceneObject> _digger;
    // Parts of the way from the rig's bottom ring to its top one.
    float _walking = 0.5f, _digging = 0.8f;
    float _surfaceHeading = 0;   // degrees, for who comes back from below
    float _market = 1;           // factor: how far it stands back outside the field
    float _time = 0.5f;          // seconds in which two thirds of a change are done
    Rings _inEarth;              // the rig's, where the earth is cut open
    float _inEarthFrom = 1.6f;   // metres below the lawn: there it is cut open
    bool _followsBlasts = false; // there: looks to the side to which he throws, and stands back for larger bombs

    Ref<OrbitRig> _rig;
    Ref<Movement::DigController> _pickaxe; // unless it throws bombs
    Ref<Movement::DepthTracker> _depth;
    Ref<LandingSpot> _landing;
    Ref<Dawdling> _dawdling;
    bool _arriving = true;
    float _wish = 0; // where it stands or is on its way to
    float _rest = 0; // of that way
    Ref<EarthCut> _earth;
    Rings _onLawn;
    float _back = 1;                  // factor of these
    float _outside = 1, _leaving = 0; // the market's part in it; each second
    Ref<TerrainRuntime> _ground;
    std::optional<float> _blastHeading; // degrees, while the eye turns there
    float _turning = 0;                 // degrees a second
    float _throws = 0;                  // seconds that he still may throw his next bomb
    vec3 _hole{INFINITY};               // where his last one lies, or has burst
    float _behind = 0, _passing = 0;    // metres that it is too far behind him to be seen; a second
    bool _looksDown = false;            // into the hole before him
    float _below = 0;                   // part of the way from those rings to the ones in the earth
    vec3 _before{0};                    // where he was a frame ago
    float _aside = 1, _away = 1;        // factors of the latter: how far it looks to the right, and stands off
    float _shifting = 0, _gliding = 0;  // of these, each second
    float _side = 1;                    // where that goes: 1 or -1
    float _lower = 0, _sinking = 0;     // metres that it looks further down; a second
    float _under = 0, _dropping = 0;    // the same over the lawn
};

} // namespace DiggerMode::Character
