#include "game/rocket/camera/ZTL_CameraController.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/physics/KinematicMotor.h"
#include "engine/render/world/Camera.h"
#include "engine/tween/TweenSteps.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/rocket/camera/ZTL_CameraPinchZoom.h"
#include "game/rocket/camera/ZTL_CameraShake.h"
#include "game/rocket/flight/FlightMeter.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(FlightView) { FIELDS(ring, heading, circles, fieldOfView) }
DESCRIBE(ZTL_CameraController) {
    NEEDED(_character, _pinchZoom, _rival, _company, _summit)
    FIELDS(_field, _runway, _ramp, _low, _high, _hanging, _top, _falling, _landing, _landed, _time, _turnSpeed,
           _hangsBelow, _fastWidth, _fastest)
    FIELDS(_fovDefault, _fovFly, _radiusExtendPercent, _transitionDuration, _transitionEase, _fallFromSkyOffset,
           _fallFromSkyOffsetDuration, _lookOffset)
    d.ignored("main", "cameras", "freeLook", "shake"); // the ones beside it
}

constexpr float beforeTop = 1, afterTop = 1; // seconds that he is looked at from near by, round his highest point
constexpr float fast = 7.5f;                 // metres a second, on the field

void ZTL_CameraController::onFirstFrame() {
    _rig = get<OrbitRig>();
    _camera = get<Camera>();
    const vec3 eye = LookOffset();
    _field.ring.height = eye.y;
    _field.ring.radius = glm::length(eye * vec3(1, 0, 1));
    _field.fieldOfView = _fovDefault;
    LookWhereHeStarts();
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](Event_ZTL_Character_Respawn& event) {
        if (event.IsPlayer()) LookWhereHeStarts();
    });
    StaticBus<Event_ZTL_Character_FlyLanding>::Subscribe(this, [this](Event_ZTL_Character_FlyLanding& event) {
        if (!event.IsPlayer()) return;
        get<ZTL_CameraShake>()->Shake(5, 0.3f);
        LookBackAtHim();
    });
    StaticBus<Event_ZTL_Character_StartFallFromSky>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) OnFall();
    });
    StaticBus<Event_ZTL_Airport_CharacterSpeedUp>::Subscribe(this, [this](auto& event) {
        if (!event.IsPlayer()) return;
        AnimateExtendPercent(_radiusExtendPercent, _transitionDuration, _transitionEase, false);
        GoTo(_runway); // anew: from here on he runs straight
    });
    StaticBus<Event_ZTL_Character_LiftOff>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) Surge(18);
    });
    StaticBus<Event_ZTL_Space_Entered>::Subscribe(this, [this](auto&) { Surge(5); });
    StaticBus<Event_ZTL_Space_Layer_Passed>::Subscribe(this, [this](auto&) { Surge(5); });
    StaticBus<Event_ZTL_Camera_LookPlayer>::Subscribe(this, [this](Event_ZTL_Camera_LookPlayer& event) {
        if (event.IsPlayer()) LookWhereHeStarts();
    });
}

void ZTL_CameraController::LookWhereHeStarts() {
    _field.heading = yawOf(_character->object().rotation() * -LookOffset());
    Cut(_field);
}

void ZTL_CameraController::Surge(float metresASecond) {
    constexpr float enough = 0.4f; // metres: several skies may follow one upon the other
    if (_character->SecondsToTop() > 0 && _ahead < enough) _ahead.speed = std::max(_ahead.speed, metresASecond);
}

float ZTL_CameraController::ZoomFactor() const { return _pinchZoom->ZoomFactor(); }
void ZTL_CameraController::DoCameraRadiusPercent(float value, float seconds, Ease ease) {
    _extendPercent = value;
    seconds > 0 ? _pinchZoom->ZoomTo(value, seconds, ease) : _pinchZoom->ZoomToImmediately(value);
}
void ZTL_CameraController::AnimateExtendPercent(float target, float seconds, Ease ease, bool force) {
    if (force || ZoomFactor() < target) DoCameraRadiusPercent(target, seconds, ease);
}
void ZTL_CameraController::TweenOffset(vec3 target, float seconds, Ease ease, float delay) {
    _offsetTween.kill();
    auto glide = [this, from = _followOffset, target](float part) { _followOffset = lerp(from, target, part); };
    _offsetTween = tween(numberTo(this, 0, 1, seconds, glide).ease(ease).delay(delay)).unscaled();
}
void ZTL_CameraController::ResetOffset() {
    _offsetTween.kill();
    _offsetReset.kill();
    _followOffset = vec3(0);
}
vec3 ZTL_CameraController::LookOffset() const { return _lookOffset * Factory_ZTL_Config::WorldScale(); }
vec3 ZTL_CameraController::FallFromSkyOffset() const { return _fallFromSkyOffset * Factory_ZTL_Config::WorldScale(); }

// Down to where he falls, and back in time for the landing.
void ZTL_CameraController::OnFall() {
    constexpr float before = 2; // seconds
    TweenOffset(FallFromSkyOffset(), _fallFromSkyOffsetDuration, Ease::Linear, 0);
    _offsetReset.kill();
    _offsetReset = delayedCall(std::max(_character->FallDuration() - before, 0.f), [this] { LookBackAtHim(); });
    _offsetReset.endWith(this);
}
void ZTL_CameraController::LookBackAtHim() {
    TweenOffset(vec3(0), _fallFromSkyOffsetDuration / 2, Ease::OutSine, 0.25f);
}

void ZTL_CameraController::SwitchMode(FlightBinding mode) {
    if (hasInstance()) Instance()->_binding = mode;
}
void ZTL_CameraController::ZeroDamping() {
    for (FlightView* view :
         {&_field, &_runway, &_ramp, &_low, &_high, &_hanging, &_top, &_falling, &_landing, &_landed})
        view->ring.damping = vec3(0);
}

// The eye goes through its middle, too, or its post would fill the picture.
bool ZTL_CameraController::IsAtGate() const {
    constexpr float before = 7, wide = 3.4f; // metres
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    return space && space->Airport()->LeadsFrom(_character->object().position(), before, wide);
}

const FlightView& ZTL_CameraController::Wanted() const {
    constexpr float landing = 1.8f; // seconds before it
    if (_character->IsOnRamp()) return _ramp;
    switch (_character->State()) {
    case ZTL_Character_State::Default: return IsAtGate() ? _runway : _field;
    case ZTL_Character_State::Runway: return _runway;
    case ZTL_Character_State::FlyLanding: return _landed;
    case ZTL_Character_State::TakeOff: break;
    default:
        if (_character->SecondsToLanding() < _time) return _landed; // there when he is
        if (_character->SecondsToLanding() < landing) return _landing;
    }
    constexpr float high = 150; // metres: who rises above this never looks back
    if (_character->TopHeight() > high) {
        constexpr float worthIt = 0.8f; // seconds to look down
        const float wholeFall = _falls + _character->SecondsToLanding();
        if (_falls > afterTop && wholeFall > afterTop + worthIt + landing) return _falling;
        if (_falls > 0 || _character->SecondsToTop() < beforeTop) return _top;
        return _character->SpeedY() < _hangsBelow && _character->object().position().y > high ? _hanging : _high;
    }
    constexpr float overRamp = 16; // metres: nothing stands before his face there
    return _character->object().position().y > overRamp ? _low : *_view;
}

// Time holds its breath over the ground, or who comes from high up would stand there before anybody has seen it.
float ZTL_CameraController::PaceOverGround() const {
    constexpr float last = 35, each = 2, slowest = 0.06f; // metres a second there, and more for each metre above it
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    if (!space || _character->SecondsToLanding() <= 0) return 1;
    const float above = _character->object().position().y - space->AreaLanding()->Position().y;
    return std::clamp((last + each * above) / std::max(-_character->SpeedY(), last), slowest, 1.f);
}
// Whoever stops the game, or lets it go on, is right. There are as many steps as ever, or he would fall by leaps.
void ZTL_CameraController::SetPace(float pace) {
    const bool isOwn = gameClock.timeScale == std::exchange(_pace, pace);
    if (isOwn) gameClock.timeScale = pace;
    gameClock.stepTime = GameClock().stepTime * (isOwn ? pace : 1);
}

void ZTL_CameraController::onFrame() {
    SetPace(PaceOverGround());
    _falls = _character->State() == ZTL_Character_State::FallFromSky ? _falls + gameClock.deltaTime : 0;
    const FlightView& wanted = Wanted();
    if (&wanted != _view) GoTo(wanted);
    if (_view != &_landing) _company->setActive(_view == &_falling); // and as long as he lands
    const bool races = _view == &_high, rises = _character->SecondsToTop() > 0;
    _rival->setActive(races || (_rival->active() && rises)); // he drops back before the top
    if (_rival->active()) _rival->getBelow<Animator>()->setBool("IsLeaving", !races);
    for (const Ref<SceneObject>& others : {_rival, _company, _summit}) // each keeps his place in the picture
        others->setRotation(angleAxis(_rig->horizontal(), axisUp));
    _glide.advance(*_rig, gameClock.deltaTime);
    const float facing = yawOf(_character->object().forward()), turned = shortestAngle(_facing, facing);
    _facing = facing;
    if (_binding == FlightBinding::LockToTarget) _rig->setHorizontal(_rig->horizontal() + turned);
    _rig->setHorizontal(_rig->horizontal() + _view->circles * gameClock.deltaTime);
    const float rush = _character->IsTakenOff() ? clamp01(std::abs(_character->SpeedY()) / _fastest) : 0;
    const float lens = lerp(_view->fieldOfView + _fastWidth * rush, _fovFly, Extended());
    _fieldOfView = damp(_fieldOfView, lens, _lensChange, _time / 2, gameClock.deltaTime);
    _nears.to(_view == &_field ? RunsTowardsEye() : 0, 0.35f, gameClock.deltaTime);
    _ahead.to(0, 0.7f, gameClock.deltaTime);
    MakeRoom();
    Show();
}

// How far the eye has stepped back: 0 as usual, 1 as on the runway.
float ZTL_CameraController::Extended() const {
    const float most = std::max(_radiusExtendPercent - 1, 1e-3f);
    return clamp01((_extendPercent - 1) / most);
}
// From 0 to 1, at a rookie's speed.
float ZTL_CameraController::RunsTowardsEye() const {
    const vec3 eye = (_camera->object().position() - _character->object().position()) * vec3(1, 0, 1);
    return clamp01(glm::dot(_character->Motor()->baseVelocity, normalized(eye)) / fast);
}

// What he is led to should lie between the buttons at both sides of the picture.
float ZTL_CameraController::RoomForGoal() const {
    constexpr float free = 0.36f; // part of the picture's half width
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    if (!goal) return 0;
    const OrbitRig::Ring& ring = _field.ring;
    const vec3 way = InPicture(goal->position() - _character->object().position());
    if (way.z < 0) return 0; // behind him
    const float halfWidth = std::tan(glm::radians(_field.fieldOfView / 2)) * _camera->aspect();
    const float room = free * halfWidth * (ring.radius + way.z), beside = way.x - ring.aim.x;
    return beside - std::clamp(beside, -room, room);
}
// Who runs to a side sees more of it. But he himself stays away from the buttons, which reach further at the right.
float ZTL_CameraController::RoomAhead() const {
    constexpr float lead = 2.2f, left = 1.6f, right = 0.7f; // metres
    if (_view != &_field) return 0;
    const float usual = _field.ring.aim.x;
    const float runs = std::clamp(InPicture(_character->Motor()->baseVelocity).x / fast, -1.f, 1.f);
    const float stands = std::clamp(usual + RoomForGoal(), -right, left);
    return std::clamp(stands + runs * lead, -right, left) - usual;
}
vec3 ZTL_CameraController::InPicture(vec3 way) const {
    return glm::conjugate(fromEuler(0, _field.heading + LooksAside(0), 0)) * way;
}
// It moves aside and turns back as much, or whoever steers would run a bow.
void ZTL_CameraController::MakeRoom() {
    const float before = LooksAside(_aside);
    _aside.to(RoomAhead(), 0.8f, gameClock.deltaTime);
    _rig->setHorizontal(_rig->horizontal() + before - LooksAside(_aside));
}
float ZTL_CameraController::LooksAside(float more) const { // degrees
    OrbitRig::Ring ring = _field.ring;
    ring.aim.x += more;
    return glm::degrees(std::atan2(OrbitRig::beside(ring).x, ring.radius));
}

float ZTL_CameraController::OffRunway() const {
    constexpr float most = 2; // or he would run behind the buttons
    const ZTL_Platform_Airport& runway = *ZTL_Static::GetSpaceStart()->Airport();
    const float off = glm::dot(runway.ToMiddle(_character->object().position()), -runway.object().right());
    return std::clamp(off, -most, most);
}

void ZTL_CameraController::GoTo(const FlightView& view) {
    _view = &view;
    _rig->setCollides(!_character->IsTakenOff());
    // Wherever he runs on the runway, the eye stays over its middle, and looks straight along it.
    const float off = &view == &_runway ? OffRunway() : 0;
    OrbitRig::Ring ring = view.ring;
    ring.aim.x -= off;
    const float heading = view.heading + glm::degrees(std::asin(off / ring.radius));
    const float turn = std::abs(shortestAngle(_rig->horizontal(), heading));
    const float hangs = &view == &_hanging ? _character->SecondsToTop() - beforeTop : 0; // all that time
    _glide.start(*_rig, ring, heading + LooksAside(0) - LooksAside(_aside), std::max(hangs, _time + turn / _turnSpeed));
}

void ZTL_CameraController::Cut(const FlightView& view) {
    _view = &view;
    _rig->setCollides(true);
    _rig->setHorizontal(view.heading);
    ResetOffset();
    _extendPercent = 1;
    if (!_pinchZoom->IsFingerZoomLastTime()) _pinchZoom->ZoomToImmediately(1);
    _nears = _ahead = _aside = 0;
    _glide = {};
    _glide.ring = view.ring;
    _fieldOfView = view.fieldOfView;
    _lensChange = 0;
    Show();
}

void ZTL_CameraController::Show() {
    constexpr float up = 2.2f, back = 1.8f; // metres, for who runs towards the eye and wants to see where to
    OrbitRig::Ring ring = _glide.ring;
    ring.height *= ZoomFactor();
    ring.radius *= ZoomFactor();
    // From farther away it doesn't look higher over him, or he would stand at the picture's lower edge.
    ring.aim = ring.aim * vec3(ZoomFactor(), std::min(ZoomFactor(), 1.f), ZoomFactor()) + _followOffset;
    ring.height += up * _nears - _ahead;
    ring.aim.y -= _ahead;
    ring.aim.x += _aside;
    ring.radius += back * _nears;
    constexpr float overGround = 1.2f; // metres
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    const float ground = space ? space->AreaLanding()->Position().y : 0;
    const float above = _character->object().position().y - ground;
    if (!_character->IsTakenOff()) ring.height -= above, ring.aim.y -= above; // who hops is seen to leave the ground
    ring.height = std::max(ring.height, overGround - above);
    _rig->_bottom = ring;
    _camera->setFieldOfView(_fieldOfView);
}
