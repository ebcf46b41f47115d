#include "game/tower/climber/ClimberCamera.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(ClimberCamera) {
    NEEDED(_climber)
    FIELDS(_climbing, _climbingHeading, _time, _falling, _fastWidth, _fastSpeeds)
}

static OrbitRig::Ring mix(const OrbitRig::Ring& a, const OrbitRig::Ring& b, float part) {
    OrbitRig::Ring ring = a;
    ring.height = glm::mix(a.height, b.height, part);
    ring.radius = glm::mix(a.radius, b.radius, part);
    ring.aim = glm::mix(a.aim, b.aim, part);
    return ring;
}

void ClimberCamera::onFirstFrame() {
    _rig = get<OrbitRig>();
    motor = _climber->get<Movement::CharacterMotor>();
    walking = standing = _rig->_bottom;
    walkingHeading = _rig->horizontal();
    ladder = _climber->get<Movement::ClimbController>();
    ladder->OnClimbStart.add(this, [this] { GoTo(_climbing, _climbingHeading); });
    motor->OnLanded.add(this, [this](bool hasJustClimbed) {
        if (hasJustClimbed) GoTo(walking, walkingHeading);
    });
}

void ClimberCamera::GoTo(const OrbitRig::Ring& ring, float heading) {
    from = standing;
    to = ring;
    turn = shortestAngle(_rig->horizontal(), heading);
    way = 0;
}

void ClimberCamera::onFrame() {
    Glide(gameClock.deltaTime);
    Rush(gameClock.deltaTime);
    if (ladder->IsClimbing() && way >= 1) StayBeforeTower();
    _rig->_bottom = mix(standing, _falling, fall);
}

void ClimberCamera::Glide(float dt) {
    if (way >= 1) return;
    const float before = ease(Ease::InOutSine, way);
    way = _time > 0 ? std::min(1.f, way + dt / _time) : 1;
    const float now = ease(Ease::InOutSine, way);
    _rig->setHorizontal(_rig->horizontal() + turn * (now - before));
    standing = mix(from, to, now);
}

void ClimberCamera::StayBeforeTower() {
    constexpr float widest = 70; // degrees to each side of the ladder
    const float ahead = yawOf(ladder->LadderDirection()), off = shortestAngle(ahead, _rig->horizontal());
    if (std::abs(off) > widest) _rig->setHorizontal(ahead + std::clamp(off, -widest, widest));
}

void ClimberCamera::Rush(float dt) {
    constexpr float fadeTime = 0.3f; // seconds
    auto isFast = [this](float speed) {
        return clamp01((speed - _fastSpeeds.x) / std::max(1.f, _fastSpeeds.y - _fastSpeeds.x));
    };
    const float before = std::max(fall, climb), part = clamp01(dt / fadeTime);
    fall += (isFast(-motor->VelocityY()) - fall) * part;
    climb += (isFast(ladder->IsActivelyClimbing() ? ladder->ClimbSpeed() : 0) - climb) * part;
    if (Ref<Camera> camera = get<Camera>())
        camera->setFieldOfView(camera->fieldOfView() + _fastWidth * (std::max(fall, climb) - before));
}

} // namespace RiridAzaDuvu::Character
