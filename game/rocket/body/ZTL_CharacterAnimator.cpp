/*
 * Turns a flyer's states into animation flags, and turns his body by code on top of that. Tilt,
 * heading and somersault are smoothed separately, then joined into one rotation in TurnBody. Taps,
 * new skies and long falls go through Loop, which adds a turn to _flip for TurnBody to unwind.
 * Somersaults on request and turning towards the camera are for the player; other flyers keep
 * their heading and dive at a fixed angle.
 */
#include "game/rocket/body/ZTL_CharacterAnimator.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/render/world/Camera.h"
#include "game/rocket/flight/FlightMeter.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"

DESCRIBE(ZTL_CharacterAnimator) {
    NEEDED(_body, _figure)
    OPERATIONS(PlayLanding, SetVelocityZ)
}

constexpr float rides = 28; // degrees ahead, on a rocket

Ref<ZTL_CharacterAnimator> ZTL_Character::Animator() const { return get<ZTL_CharacterAnimator>(); }

void ZTL_Character::PlayFalldownVisual() {
    if (const Ref<ZTL_CharacterAnimator> figure = Animator()) figure->PlayFalldown();
}

void ZTL_CharacterAnimator::onCreate() {
    Character()->StateMachine().OnStateChanged.add(this, [this](auto, ZTL_Character_State now) { ShowState(now); });
    if (!Character()->IsPlayer()) return;
    StaticBus<Event_ZTL_Space_Entered>::Subscribe(this, [this](auto&) { Loop(); });
    StaticBus<Event_ZTL_Space_Layer_Passed>::Subscribe(this, [this](auto&) { Loop(); });
}
bool ZTL_CharacterAnimator::Loop() {
    constexpr float lasts = 1, stands = 0.4f; // seconds; upright before he lands
    constexpr float left = 200;               // degrees: whoever taps fast whirls round
    // More than a second must be left to the top, and the body must already lean over 14 degrees,
    // half of the riding angle.
    const bool rises = Character()->SecondsToTop() > lasts && _tilt > rides / 2;
    const bool falls = Character()->SecondsToLanding() > lasts + stands && _hangs <= 0;
    // Turns may pile up, within limits: with 150 degrees left another one makes it 510, but from
    // 200 on the request is refused.
    if (!(rises || falls) || std::abs(_flip) >= left) return false;
    _flip.now -= 360;
    return true;
}
void ZTL_CharacterAnimator::Play(float dt) {
    constexpr float bored = 2, waits = 0.4f; // seconds: for the one before to be nearly over
    const bool isTapped = std::ranges::any_of(Input::touches(), &Touch::began) || Input::buttonDown("Jump");
    // A tap is remembered for 0.4 seconds, so one that comes too early is tried again in the next
    // frames until Loop accepts it or the time runs out.
    _asked = isTapped ? waits : std::max(_asked - dt, 0.f);
    if (_asked > 0 && Loop()) {
        _asked = 0;
        StaticBus<Event_ZTL_Character_Somersault>::Post();
    }
    _sails = Character()->SecondsToLanding() > 0 ? _sails + dt : 0;
    if (_sails <= bored) return;
    // Starts over even if Loop then refuses, so the next try comes two seconds later. The side he
    // shows changes just with a turn that really starts.
    _sails = 0;
    if (Loop()) _looks = -_looks;
}
void ZTL_CharacterAnimator::ShowState(ZTL_Character_State state) {
    switch (state) {
    case ZTL_Character_State::Default: return SetFlying(false);
    case ZTL_Character_State::Runway: return SetFastRun(true);
    case ZTL_Character_State::TakeOff: return PlayRotateFly();
    case ZTL_Character_State::FallFromSky: return; // PlayFalldownVisual
    case ZTL_Character_State::PrepareLanding: return PlayPrepareLanding();
    case ZTL_Character_State::FlyLanding: return PlayLanding();
    }
}
void ZTL_CharacterAnimator::PlayFalldown() {
    constexpr float meets = 0.45f; // seconds
    _hangs = Character()->IsPlayer() ? meets : 0;
    // Others go over at once; for the player onAfterFrame starts it when _hangs runs out. Setting
    // the value instead of subtracting drops what is left of earlier turns.
    if (_hangs <= 0) _flip.now = -360;
    Show("IsFalldown", true);
}
void ZTL_CharacterAnimator::Show(AnimationName way, bool isOn) {
    // Clears the whole set first, so at most one of these ways is on. SetFlying(false) therefore
    // clears them all, and a new way has to join this list.
    for (const char* other : {"IsFastRun", "IsFlying", "IsFalldown", "IsLanding", "IsLanded"})
        _figure->setBool(other, false);
    _figure->setBool(way, isOn);
}

void ZTL_CharacterAnimator::onAfterFrame() {
    const float dt = gameClock.deltaTime;
    if (dt <= 0) return;
    if (_hangs > 0 && (_hangs -= dt) <= 0) _flip.now = -360;
    if (Character()->IsPlayer()) Play(dt);
    TurnBody(dt);
    const bool isOnGround = Character()->IsStableOnGround();
    SetGrounded(isOnGround);
    if (isOnGround) SetVelocityZ(Character()->Controller()->ForwardShare());
    // Coming to a stop is twice as quick as other changes: at 60 frames a second about 17% of the
    // gap closes in a frame, otherwise about 8%. The clamp keeps a long frame from overshooting.
    const bool stops = _velocityZ > _velocityZTarget && _velocityZTarget < 0.3f;
    _velocityZ += (_velocityZTarget - _velocityZ) * clamp01((stops ? 10.f : 5.f) * dt);
    _figure->setFloat("VelocityZ", _velocityZ);
}

// Until his rocket burns out: whoever lives up there sees his face.
bool ZTL_CharacterAnimator::Rises() const {
    constexpr float silence = 0.3f; // seconds
    return Character()->State() == ZTL_Character_State::TakeOff &&
           !(Character()->IsPlayer() && Character()->SecondsToTop() < silence);
}

float ZTL_CharacterAnimator::WantedHeading() const {
    const Ref<Camera> eye = Camera::main();
    if (!Character()->IsPlayer() || !eye) return 0;
    constexpr float rising = -100, falling = 42; // degrees from the eye to his face
    const bool falls = Character()->State() == ZTL_Character_State::FallFromSky;
    const float aside = Rises() ? rising : falls ? falling * _looks : 0;
    // Measured from the flyer's own forward direction, because TurnBody uses it as a local
    // rotation.
    return shortestAngle(yawOf(object().forward()), yawOf(eye->object().position() - object().position()) + aside);
}

// Head down, or on his back under an eye that looks down at him, which would see nothing of him but a cap.
float ZTL_CharacterAnimator::DivesAt() const {
    constexpr float headDown = 60, level = 8, steep = 30; // degrees
    const Ref<Camera> eye = Camera::main();
    if (!Character()->IsPlayer() || !eye) return headDown;
    const vec3 way = normalized(eye->object().position() - object().position());
    const float above = glm::degrees(std::asin(way.y));
    // Up to 8 degrees above him the eye sees him dive at 60; from 30 on he lies back by the eye's
    // own angle. Halfway, at 19 degrees, the blend gives 20.5.
    return lerp(headDown, -above, glm::smoothstep(level, steep, above));
}

void ZTL_CharacterAnimator::TurnBody(float dt) {
    if (!Character()->IsTakenOff()) { // back on the field at once
        // The speeds of the damping are cleared along with the angles, or the next flight would
        // start with the old swing.
        _tilt = _heading = _tiltChange = _headingChange = 0, _flip = 0;
    } else {
        const bool rises = Rises();
        const bool sails = Character()->State() == ZTL_Character_State::FallFromSky && _hangs <= 0;
        const float rising = Character()->IsOnRamp() ? 0 : rides; // which he lies along
        _tilt = damp(_tilt, rises ? rising : sails ? DivesAt() : 0, _tiltChange, sails ? 0.35f : 0.12f, dt);
        _heading = dampAngle(_heading, WantedHeading(), _headingChange, rises ? 0.25f : 0.2f, dt);
    }
    _flip.to(0, 0.35f, dt);
    // Upside down he shows his other side, or his rocket would be between him and the eye.
    constexpr float other = 45; // degrees
    // Runs from 0 upright to 1 at half a turn and back: a quarter turn gives 0.5, so 22.5 degrees
    // aside. In the fall it stays 0.
    const float upsideDown = Rises() ? (1 - std::cos(glm::radians(_flip.now))) / 2 : 0;
    _body->setLocalRotation(fromEuler(_tilt + _flip, _heading + other * upsideDown, 0));
}
