#include "game/bubblegum/character/ThirdPersonCameraController.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/world/Camera.h"
#include "game/bubblegum/character/BaseInputController.h"
#include "game/core/widgets/FixedTouchField.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/toolkit/ui/GumPopupManager.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(EyeView) { FIELDS(ring, fieldOfView) }
DESCRIBE(ThirdPersonCameraController) {
    NEEDED(character, standing)
    FIELDS(touchField, touchSensitivity, smoothSpeed, zoomSpeed, minZoom, maxZoom, zoomSmoothSpeed)
    FIELDS(goal, rising, falling, flightSpeed, glideTime)
    OPERATIONS(SetInitialValue)
}

void ThirdPersonCameraController::onCreate() {
    _freeLook = get<OrbitRig>();
    _camera = get<Camera>();
    _originalTop = _freeLook->_top;
    _originalMiddle = _freeLook->_middle;
    _lens = _camera->fieldOfView();
}

void ThirdPersonCameraController::onFirstFrame() {
    character->SetLockToCamera(false); // he stays as the scene has turned him
    _level = _freeLook->vertical();
    _floor = character->object().position().y;
    _view = &Standing();
    _glide.ring = _view->ring;
    Widen(_view->fieldOfView);
    Show();
}

void ThirdPersonCameraController::onFrame() {
    Turn();
    TurnByItself();
    Zoom();
    const float speed = character->get<RigidBody>()->velocity().y;
    if (character->GetGrounded()) _floor = character->object().position().y;
    const bool stands = character->GetGrounded() && !character->IsJumping(); // or only comes up through a porch
    _isFlying = !stands && (_isFlying || std::abs(speed) > flightSpeed);
    const bool isThrown = speed > flightSpeed;
    if (!std::exchange(_isThrown, isThrown) && isThrown) _throwsOnEnd++;
    if (stands) _throwsOnEnd = 0;
    constexpr int many = 1; // who is thrown up more often is shown that there is something for him below
    Tutorial_Arrow_Manager::SetSeen(!_isFlying || (_throwsOnEnd > many && !isThrown));
    const bool waits = Waits();
    const EyeView& wanted = waits ? falling : Wanted();
    if (&wanted != _view) {
        _view = &wanted;
        _freeLook->setCollides(!_isFlying);
        constexpr float fastest = 3.5f; // metres a second, up or down past him: it would nod
        const float time = std::max(glideTime, std::abs(wanted.ring.height - _glide.ring.height) / fastest);
        _glide.start(*_freeLook, wanted.ring, _freeLook->horizontal(), waits ? 0 : time);
    }
    _glide.advance(*_freeLook, gameClock.deltaTime);
    const float lens = lerp(_view->fieldOfView, _watched.fieldOfView, _watches);
    Widen(damp(_lens, lens, _lensChange, glideTime / 2, gameClock.deltaTime));
    Show();
}

bool ThirdPersonCameraController::Waits() {
    const float left = _awaits - character->object().position().y;
    const bool waits = left > 0 && character->IsJumping();
    if (!waits) _awaits = -INFINITY;
    if (goal) goal->setLocalPosition(axisUp * (waits ? left : 0));
    return waits;
}

const EyeView& ThirdPersonCameraController::Standing() const {
    auto higher = standing.upper_bound(int(_floor));
    return higher == standing.begin() ? higher->second : std::prev(higher)->second;
}
const EyeView& ThirdPersonCameraController::Wanted() const {
    if (!_isFlying) return Standing();
    constexpr float slow = 12; // metres a second: soon he turns round, and the eye needs its time
    const bool rises = character->get<RigidBody>()->velocity().y > slow || HasRoof();
    return rises && !BouncesOn() ? rising : falling;
}

// It would get into it, or lose him behind it.
bool ThirdPersonCameraController::HasRoof() const {
    constexpr float room = 9; // metres over him, for the eye
    SceneObject& body = character->object();
    const vec3 hero = body.position(), eye(object().position().x, hero.y, object().position().z);
    return Physics::castRay(hero, axisUp, room, Physics::everything, &body) ||
           Physics::castRay(eye, axisUp, room, Physics::everything, &body);
}

void ThirdPersonCameraController::Turn() {
    const vec2 input = touchField ? touchField->TouchDist() * touchSensitivity : vec2(0);
    _currentInputVector = damp(_currentInputVector, input, _smoothVelocity, smoothSpeed, gameClock.deltaTime);
    _freeLook->setHorizontal(_freeLook->horizontal() + _currentInputVector.x);
    // Whoever has looked from above and runs on wants to see where to.
    constexpr float calm = 1.2f; // seconds
    const bool looksAhead = character->IsRunning() && !IsTurned();
    _tilt = {_freeLook->vertical(), looksAhead ? _tilt.speed : 0};
    if (looksAhead) _tilt.to(_level, calm, gameClock.deltaTime);
    _freeLook->setVertical(_tilt - _currentInputVector.y);
}

bool ThirdPersonCameraController::IsTurned() const { return touchField && touchField->TouchDist() != vec2(0); }

// Whoever jumps off on purpose runs on, and isn't turned round.
void ThirdPersonCameraController::TurnTo(const SceneObject& island) {
    constexpr double moment = 0.1; // seconds without being told
    if (_isThrown || (!_isFlying && !character->IsResting())) return;
    const bool isNews = gameClock.time > std::exchange(_astrayAt, gameClock.time) + moment;
    if (isNews || (_isFlying && !IsTurned())) LookOnTo(island); // he drifts on meanwhile
}

void ThirdPersonCameraController::LookOnTo(const SceneObject& goal) {
    // Degrees: he stands on the left of the picture's middle, and who rests doesn't hide what is near.
    const float beside = character->IsResting() ? 18 : 9;
    const float way = yawOf(goal.position() - character->object().position());
    _left = shortestAngle(_freeLook->horizontal() + beside, way);
}

void ThirdPersonCameraController::LeadRunner(vec3 goal) {
    constexpr float within = 45; // degrees to each side
    if (IsTurned()) _freeLook->running.keepView();
    const vec2 stick = character->get<BaseInputController>()->axisInput;
    const float runs = yawOf(object().forward()) + yawOf({stick.x, 0, stick.y});
    const bool runsThere = std::abs(shortestAngle(runs, _freeLook->wayTo(goal))) < within;
    _freeLook->running.lead(runsThere ? vec2(0, 1) : stick, goal, runsThere ? 180 : 0);
}

void ThirdPersonCameraController::TurnByItself() {
    constexpr float seconds = 0.4f, fastest = 105 * seconds; // degrees in them, or one would lose his bearings
    const float rest = std::max(std::abs(_left) - fastest, 0.f), before = _left;
    _left = damp(_left, std::copysign(rest, _left), _turning, seconds, gameClock.deltaTime);
    _freeLook->setHorizontal(_freeLook->horizontal() + before - _left);
}

void ThirdPersonCameraController::SetInitialValue(float valueX, float valueY) {
    _currentInputVector = _smoothVelocity = vec2(0);
    _left = 0;
    _freeLook->setHorizontal(valueX);
    _freeLook->setVertical(valueY);
}

void ThirdPersonCameraController::Zoom() {
    if (Jorrin::JorrinFramework::UI::PopupManager::IsAnyOpen()) return; // its lists have the wheel
    const bool pinches = touchField && touchField->NumPressed() == 2;
    const float wider = pinches ? touchField->DeltaMagnitudeDiff() * 0.01f : -Input::axis("Mouse ScrollWheel");
    if (std::abs(wider) <= 0.01f) return;
    const float target = std::clamp(_currentZoomDistance + wider * zoomSpeed, minZoom, maxZoom);
    _currentZoomDistance = moveTowards(_currentZoomDistance, target, zoomSmoothSpeed);
}

// Low enough to look over it, or there would be rails in place of his legs.
bool ThirdPersonCameraController::HasFenceBefore() const {
    constexpr float low = -0.2f, high = 0.9f;    // metres over his middle
    constexpr float around = 0.5f, thick = 0.5f; // metres
    SceneObject& body = character->object();
    const vec3 way = fromEuler(0, _freeLook->horizontal(), 0) * -axisForward;
    const auto meet = [&](float height, float reach) {
        const vec3 from = body.position() + axisUp * height;
        return Physics::castSphere(from, around, way, reach, Layers::mask({"Default", "Trampoline"}), &body);
    };
    const CastHit fence = character->GetGrounded() ? meet(low, _freeLook->_bottom.radius) : CastHit{};
    return fence && !meet(high, fence.distance + thick);
}

OrbitRig::Ring ThirdPersonCameraController::LookOver(OrbitRig::Ring ring) {
    constexpr float steep = 0.5f, lower = 0.2f; // part of the way to him; of the lift, or he would leave the middle
    constexpr float calm = 0.8f;                // seconds
    _raised.to(HasFenceBefore() ? 1 : 0, calm, gameClock.deltaTime);
    const float lift = std::max(steep * ring.radius - ring.height, 0.f) * _raised;
    ring.height += lift, ring.aim.y -= lift * lower;
    return ring;
}

void ThirdPersonCameraController::Show() {
    // What it looks at moves as well, or the hero would leave the picture.
    auto zoomed = [zoom = _currentZoomDistance](OrbitRig::Ring ring) {
        ring.height *= zoom;
        ring.radius *= zoom;
        ring.aim *= zoom;
        return ring;
    };
    _freeLook->_top = zoomed(_originalTop);
    _freeLook->_middle = zoomed(_originalMiddle);
    _freeLook->_bottom = zoomed(LookOver(mix(_glide.ring, _watched.ring, _watches)));
}

// The rig has its own part in the lens, where there is little room.
void ThirdPersonCameraController::Widen(float lens) {
    _camera->setFieldOfView(_camera->fieldOfView() + lens - std::exchange(_lens, lens));
}

} // namespace Game::Pelodrin::PhysicsCharacterController
