// The player's eye in the rocket spaces: over his shoulder on the field, wider on the runway, round to his face while
// the field grows small behind him, ahead to where he flies once he is high, slowly round him where he hardly rises
// any more, near to him at the top, down to where he falls, and on the pad when he lands.
#pragma once
#include "engine/camera/RingGlide.h"
#include "engine/tween/Tween.h"
#include "game/core/components/SingletonComponent.h"

class Camera;
class ZTL_CameraPinchZoom;
class ZTL_Character;

// Whether the eye turns round with him.
ENUM(FlightBinding, WorldSpace, LockToTarget)

struct FlightView {
    RECORD(FlightView)
    OrbitRig::Ring ring; // in place of the rig's bottom one
    float heading = 0;   // degrees
    float circles = 0;   // degrees a second, round him
    float fieldOfView = 58;
};

class ZTL_CameraController : public SingletonComponent<ZTL_CameraController> {
    COMPONENT(ZTL_CameraController, SingletonComponent<ZTL_CameraController>)
public:
    float ZoomFactor() const; // the player's fingers choose it

    // ---- whatever the view, until he is back on the field ----
    void DoCameraRadiusPercent(float value, float seconds, Ease ease);             // so much further away, and wider
    void AnimateExtendPercent(float target, float seconds, Ease ease, bool force); // unless it is that far already
    void TweenOffset(vec3 target, float seconds, Ease ease, float delay);          // past him, in metres
    void ResetOffset();
    vec3 LookOffset() const;        // from him to the eye on the field, in metres
    vec3 FallFromSkyOffset() const; // past him while he falls

    // Given, and not called by the game yet
    void DoCameraRadiusPercentImmediately(float value) { DoCameraRadiusPercent(value, 0, Ease::Linear); }
    static void SwitchMode(FlightBinding mode);
    void ZeroDamping(); // the eye keeps to him at once

private:
    bool keepAcrossScenes() const override { return false; }
    void onFirstFrame() override;
    void onFrame() override;
    void onDisable() override { SetPace(1); }
    bool IsAtGate() const;
    const FlightView& Wanted() const;
    float OffRunway() const; // metres to the right of its middle
    float RunsTowardsEye() const;
    float Extended() const;
    float RoomForGoal() const;          // metres
    float RoomAhead() const;            // metres
    vec3 InPicture(vec3 way) const;     // to the right, up and ahead of who looks over the field
    float LooksAside(float more) const; // degrees
    void MakeRoom();
    void SetPace(float pace);
    float PaceOverGround() const;
    void LookWhereHeStarts(); // on the field
    void OnFall();
    void LookBackAtHim();
    void GoTo(const FlightView& view);
    void Cut(const FlightView& view);
    void Show();
    void Surge(float metresASecond); // he gets ahead of the eye, which soon has him back

    Ref<ZTL_Character> _character;
    Ref<ZTL_CameraPinchZoom> _pinchZoom;
    Ref<SceneObject> _rival, _company; // of whoever rises and falls for long
    Ref<SceneObject> _summit;          // who lives there
    FlightView _field, _runway, _ramp, _low, _high, _hanging, _top, _falling, _landing, _landed;
    float _time = 0.6f;                    // seconds from one view to the next ...
    float _turnSpeed = 150;                // ... and degrees a second for the way round
    float _hangsBelow = 25;                // metres a second: who rises slower hangs there
    float _fovDefault = 40, _fovFly = 100; // degrees, on the field, and when the eye has stepped back
    float _radiusExtendPercent = 2;        // on the runway it does, so many times as far as usual ...
    float _transitionDuration = 2;         // ... in so many seconds
    Ease _transitionEase = Ease::OutSine;
    vec3 _lookOffset{0, 5, -20};          // metres from him to the eye, on the field
    vec3 _fallFromSkyOffset{0, -3.5f, 0}; // metres that it looks past him while he falls ...
    float _fallFromSkyOffsetDuration = 1; // ... from so many seconds on
    float _fastWidth = 14;                // degrees more of the view for who is ...
    float _fastest = 400;                 // ... so many metres a second fast

    Ref<OrbitRig> _rig;
    Ref<Camera> _camera;
    FlightBinding _binding = FlightBinding::WorldSpace;
    float _facing = 0;                 // degrees, his in the last frame
    const FlightView* _view = nullptr; // one of its own
    float _falls = 0;                  // seconds that he has fallen
    float _pace = 1;                   // of the game's time
    RingGlide _glide;
    float _extendPercent = 1;
    vec3 _followOffset{0};
    Tween _offsetTween, _offsetReset;
    float _fieldOfView = 0, _lensChange = 0; // degrees, and a second
    Glide _nears;                            // how much he runs towards the eye
    Glide _aside;                            // metres that it looks further beside him than usual
    Glide _ahead;                            // metres that he is above his place in the picture
};
