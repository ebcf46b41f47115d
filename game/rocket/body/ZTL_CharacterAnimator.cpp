#include "game/rocket/body/ZTL_CharacterAnimator.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"

DESCRIBE(ZTL_CharacterAnimator) {
    NEEDED(_body, _figure)
    FIELDS(_headDown)
}

void ZTL_CharacterAnimator::onCreate() { _character = get<ZTL_Character>(); }

void ZTL_CharacterAnimator::onAfterFrame() {
    const float dt = gameClock.deltaTime;
    if (dt <= 0) return;
    TurnBody(dt);
    const ZTL_CharacterKC& controller = *_character->Controller();
    const ZTL_Character_State state = _character->State();
    const float wanted = controller.IsStableOnGround() ? controller.ForwardShare() : _velocityZ;
    const bool stops = _velocityZ > wanted && wanted < 0.3f;
    _velocityZ += (wanted - _velocityZ) * clamp01((stops ? 10.f : 5.f) * dt);
    _figure->setFloat("VelocityZ", _velocityZ);
    _figure->setBool("IsJumping", !controller.IsStableOnGround());
    _figure->setBool("IsFastRun", state == ZTL_Character_State::Runway);
    _figure->setBool("IsFlying", state == ZTL_Character_State::TakeOff);
    _figure->setBool("IsFalldown", state == ZTL_Character_State::FallFromSky);
    _figure->setBool("IsLanding", state == ZTL_Character_State::PrepareLanding);
    _figure->setBool("IsLanded", state == ZTL_Character_State::FlyLanding);
    _figure->setSpeed(_character->IsSuperMode() ? 1.5f : 1);
}

float ZTL_CharacterAnimator::WantedHeading() const {
    const Ref<Camera> eye = Camera::main();
    if (!_character->IsPlayer() || _character->State() < ZTL_Character_State::FallFromSky || !eye) return 0;
    return shortestAngle(yawOf(object().forward()), yawOf(eye->object().position() - object().position()));
}

void ZTL_CharacterAnimator::TurnBody(float dt) {
    if (!_character->IsTakenOff()) { // back on the field at once
        _tilt = _heading = _tiltChange = _headingChange = 0;
    } else {
        const bool falls = _character->State() == ZTL_Character_State::FallFromSky;
        _tilt = damp(_tilt, falls ? _headDown : 0, _tiltChange, falls ? 0.35f : 0.12f, dt);
        _heading = damp(_heading, WantedHeading(), _headingChange, 0.2f, dt);
    }
    _body->setLocalRotation(fromEuler(_tilt, _heading, 0));
}
