// Lets a figure do what its flyer does, and turns it in the air: it leans into a fall, and stands upright in time for
// the landing. From the fall on, the player is face to face with his eye.
#pragma once
#include "engine/animation/Animator.h"
#include "game/rocket/flight/ZTL_Character.h"

class ZTL_CharacterAnimator : public Component {
    COMPONENT(ZTL_CharacterAnimator, Component)
    void onCreate() override;
    void onAfterFrame() override;
    void TurnBody(float dt);
    float WantedHeading() const;

    Ref<SceneObject> _body; // turned round its middle
    Ref<Animator> _figure;
    float _headDown = 40; // degrees, in a fall

    Ref<ZTL_Character> _character;
    float _velocityZ = 0;                      // from -1, backwards, to 1
    float _tilt = 0, _heading = 0;             // degrees, of the body
    float _tiltChange = 0, _headingChange = 0; // a second
};
