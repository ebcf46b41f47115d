// The player's eye. Fingers turn it round him and bring it nearer or take it farther. Where it looks from depends on
// what he does: it looks up to where a throw takes him, and down to where he will land. It alone turns the rig; others
// ask it to.
#pragma once
#include "engine/camera/RingGlide.h"
#include "game/bubblegum/character/CharacterManager.h"

class Camera;
class FixedTouchField;

namespace Game::Pelodrin::PhysicsCharacterController {

struct EyeView {
    RECORD(EyeView)
    OrbitRig::Ring ring; // in place of the rig's lowest one
    float fieldOfView = 60;
};

class ThirdPersonCameraController : public Component {
    COMPONENT(ThirdPersonCameraController, Component)
public:
    // So much of another view lies over what he does, from 0 to 1. It may change all the time.
    void Watch(const EyeView& view, float part) { _watched = view, _watches = part; }

    void SetInitialValue(float valueX, float valueY); // looks from there at once: degrees, and part of the way up
    void LookOnTo(const SceneObject& goal);           // softly: from now on this is ahead

    // Who runs there has it ahead soon, wherever it lay in the picture. To be told in each frame.
    void LeadRunner(vec3 goal);

    // Goes ahead at once to a height of the world, until his middle is there or turns round.
    void WaitAt(float height) { _awaits = height; }

    // Who falls beside his island, or rests there, is turned to it. To be told in each frame.
    void TurnTo(const SceneObject& island);

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void Turn();
    void TurnByItself();
    void Zoom();
    bool IsTurned() const; // by a finger, right now
    bool BouncesOn() const { return _throwsOnEnd > 1; }
    bool Waits();
    const EyeView& Wanted() const;
    const EyeView& Standing() const;
    bool HasRoof() const;
    bool HasFenceBefore() const;
    OrbitRig::Ring LookOver(OrbitRig::Ring ring); // what hides his legs
    void Show();
    void Widen(float lens);

    Ref<FixedTouchField> touchField;
    vec2 touchSensitivity{1, 0.01f};                   // degrees and parts of the way up, for each unit of the finger
    float smoothSpeed = 0.05f;                         // seconds that the view lags behind it
    float zoomSpeed = 10, minZoom = 0.1f, maxZoom = 5; // 1 is as far away as content says
    float zoomSmoothSpeed = 0.1f;                      // the most in a frame

    Ref<CharacterManager> character;
    Ref<SceneObject> goal;           // what the rig follows: a child of his
    std::map<int, EyeView> standing; // by the height from which they count
    EyeView rising, falling;         // whoever is thrown up again and again keeps the latter, or he would get queasy
    float flightSpeed = 25;          // metres a second up or down: who stays slower only hops
    float glideTime = 0.6f;          // seconds from one view to the next

    Ref<OrbitRig> _freeLook;
    Ref<Camera> _camera;
    OrbitRig::Ring _originalTop, _originalMiddle;
    float _currentZoomDistance = 1;
    vec2 _currentInputVector{0}, _smoothVelocity{0};
    float _level = 0; // part of the way up from which it looks by itself
    Glide _tilt;      // back there

    const EyeView* _view = nullptr; // one of its own
    EyeView _watched;
    float _watches = 0;
    bool _isFlying = false, _isThrown = false;
    float _floor = 0;              // metres: how high he last stood
    int _throwsOnEnd = 0;          // without standing in between
    float _left = 0, _turning = 0; // degrees that it still turns by itself, and a second
    double _astrayAt = -INFINITY;  // game time: he is beside his island
    float _awaits = -INFINITY;     // metres of the world
    RingGlide _glide;
    Glide _raised;                    // part of the way up to look over fences and the like
    float _lens = 0, _lensChange = 0; // degrees, and a second
};

} // namespace Game::Pelodrin::PhysicsCharacterController
