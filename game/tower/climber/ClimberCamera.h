// Goes round a climber when he takes hold of a ladder, so that he looks down on the way done, looks at the horizon when
// he stands on the roof, and goes back when he is on the ground again. With speed it sees more, and in a fall it rises
// so that the ground rushes up. On a long way up it glides from one view to the next. Fingers may turn it all the same,
// though not behind the tower that he climbs, and not for long away from where he is led.
#pragma once
#include "engine/camera/RingGlide.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
class ClimbController;
} // namespace Movement

class ClimberCamera : public Component {
    COMPONENT(ClimberCamera, Component)
public:
    struct Sight {
        RECORD(Sight)
        OrbitRig::Ring ring;
        float heading = 0; // degrees
    };

private:
    void onFirstFrame() override;
    void onFrame() override;
    void TurnTo(const OrbitRig::Ring& ring, float heading, float pace = 55); // degrees; a second
    void Rush(float dt);
    void StayBeforeTower();
    void ShowGoal(); // to whoever is slow, when the roof is near
    void LookRound();
    void Show(const Sight& next, float seconds);
    bool HasTurnedEye() const; // himself
    bool Lands();              // and is looked at from near by, until he has been cheered and paid
    void LookAhead();
    void ShowWay(); // that newcomers are led, and then back to the ladder
    void ShowWayTo(const SceneObject& next, bool isLadder);
    void LookAlong(const SceneObject& next);
    bool RunsToLadder();

    Ref<SceneObject> _climber, _top;
    OrbitRig::Ring _climbing;   // in place of the rig's bottom ring
    std::vector<Sight> _sights; // in turn, for who climbs on and on
    Sight _resting;             // his face, while he gets his breath back
    OrbitRig::Ring _roof, _lastMetres;
    OrbitRig::Ring _overBeds, _beforeStalls;      // in place of the bottom ring as well
    float _climbingHeading = 0, _roofHeading = 0; // degrees
    float _time = 0.6f;                           // seconds from one to the other
    OrbitRig::Ring _falling;
    float _fastWidth = 14; // degrees more of the view

    Ref<OrbitRig> _rig;
    Ref<Movement::CharacterMotor> motor;
    Ref<Movement::ClimbController> ladder;
    OrbitRig::Ring walking;
    float walkingHeading = 0;
    float level = 0; // part of the way up from the bottom ring, as usual ...
    Glide tilt;      // ... and a frame ago
    RingGlide glide; // all but the fall
    Ref<SceneObject> shownGoal;
    bool looksAside = false; // past his way, until he runs on
    bool isBrought = false;  // by a glide onto the way that he is led, until he steers himself
    bool hasBegun = false;   // until he runs, he sees the tower that he has come to
    bool looksUp = false;
    size_t sight = 0;           // the next one
    float watched = 0;          // seconds of climbing in the present view
    float rested = 0;           // seconds on the ladder
    float restHeading = 0;      // degrees, where the last glide ended
    float toLadder = INFINITY;  // metres
    double nearing = -INFINITY; // when he last came nearer to it
    float lands = 0;            // seconds left
    bool isBack = true;         // from the view of his last landing, or on its way
    float fall = 0, climb = 0;  // parts of the views for speed, down and up, that are reached
    bool falls = false;
    float landing = 0; // part of the view for falls that is kept
};

} // namespace RiridAzaDuvu::Character
