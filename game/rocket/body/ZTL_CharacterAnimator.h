// Lets a figure do what its flyer does, and turns it in the air: it leans into a fall, and stands upright in time for
// the landing. The eye sees the player from aside while he rides his rocket, and his face from the top on.
#pragma once
#include "engine/animation/Animator.h"
#include "game/rocket/flight/ZTL_Character.h"

class ZTL_CharacterAnimator : public ZTL_CharacterComponent {
    COMPONENT(ZTL_CharacterAnimator, ZTL_CharacterComponent)
public:
    // ---- the ways of a flight, each until the next one ----
    void SetFastRun(bool isOn) { Show("IsFastRun", isOn); }
    void SetFlying(bool isOn) { Show("IsFlying", isOn); }
    void PlayRotateFly() { SetFlying(true); }
    void PlayFalldown(); // once over, and down; the player looks round first
    void PlayPrepareLanding() { Show("IsLanding", true); }
    void PlayLanding() { Show("IsLanded", true); }

    bool IsTurningOver() const { return std::abs(_flip) > 30; } // degrees

    // ---- on the ground ----
    void PlayVictory() { _figure->play("Victory"); }
    void SetJumping(bool isOn) { _figure->setBool("IsJumping", isOn); }
    void SetGrounded(bool isOn) { SetJumping(!isOn); }
    void SetMoveMotionFactor(float factor) { _figure->setSpeed(factor); }
    void SetVelocityZ(float velocity) { _velocityZTarget = velocity; } // from -1, backwards, to 1; it gets there soon

    // Given, and not called by the game yet
    void PlayGrounded() { _figure->play("Grounded"); }
    void SetFalling(bool isOn) { SetJumping(isOn); } // looks the same
    float GetVelocityZ() const { return _figure->getFloat("VelocityZ"); }

private:
    void onCreate() override;
    void onAfterFrame() override;
    void Show(AnimationName way, bool isOn);
    void ShowState(ZTL_Character_State state);
    void TurnBody(float dt);
    bool Loop();         // once over, at a new sky, and where there is time for it
    void Play(float dt); // and whenever the player taps, or he has fallen for long
    bool Rises() const;
    float WantedHeading() const;
    float DivesAt() const; // degrees

    Ref<SceneObject> _body; // turned round its middle
    Ref<Animator> _figure;

    float _velocityZ = 0, _velocityZTarget = 0;
    float _tilt = 0, _heading = 0;             // degrees, of the body
    float _tiltChange = 0, _headingChange = 0; // a second
    float _hangs = 0;                          // seconds upright at the top, before he somersaults
    Glide _flip;                               // degrees that are left of a somersault
    float _asked = 0;                          // seconds for which the player still waits for one
    float _sails = 0;                          // seconds since he fell, or somersaulted there
    float _looks = 1;                          // to this side of the eye while he falls, or to the other: -1
};
