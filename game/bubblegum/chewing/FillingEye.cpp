#include "game/bubblegum/chewing/FillingEye.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(FillingEye::Sight) { FIELDS(view, heading) }
DESCRIBE(FillingEye) {
    NEEDED(hero, sights)
    OPERATIONS(Chew)
}

static float percentFull() { return 100 * PlayerData::PlayerDataManager::Instance()->FullShare(); }

void FillingEye::onFirstFrame() {
    _eye = get<PhysicsCharacterController::ThirdPersonCameraController>();
    _rig = get<OrbitRig>();
}

void FillingEye::Chew() {
    _chewedAt = gameClock.time;
    _isTurned = false;
}

// Whoever is full and stays is shown the way.
bool FillingEye::Watches() const {
    constexpr double rest = 1.6; // seconds
    return gameClock.time < _chewedAt + rest || (_chewedAt > 0 && percentFull() == 100);
}

FillingEye::Sight FillingEye::At(float percent) const {
    const auto next = sights.upper_bound(int(percent));
    if (next == sights.begin()) return next->second;
    const auto& [from, before] = *std::prev(next);
    if (next == sights.end()) return before;
    const auto& [to, after] = *next;
    const float way = ease(Ease::InOutSine, (percent - float(from)) / float(to - from));
    return {{mix(before.view.ring, after.view.ring, way), lerp(before.view.fieldOfView, after.view.fieldOfView, way)},
            lerp(before.heading, after.heading, way)};
}

// Degrees that bring the goal before him into the picture.
float FillingEye::ToGoal() const {
    constexpr float left = -20, right = 47, most = 100; // degrees: his balloon is on his right
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    if (_isTurned) return _heading;
    if (!goal) return 0;
    const float off = shortestAngle(_rig->horizontal() - _heading, yawOf(goal->position() - hero->object().position()));
    return std::clamp(off - std::clamp(off, left, right), -most, most);
}

void FillingEye::onFrame() {
    if (!hero->GetGrounded() || hero->IsJumping() || hero->IsRunning()) _chewedAt = -INFINITY;
    if (Watches()) hero->ShowFace();
    _isTurned |= _eye->IsTurned();
    constexpr float calm = 1.2f, glide = 0.6f; // seconds
    const float dt = gameClock.deltaTime, before = _heading;
    _percent = _part > 0 ? damp(_percent, percentFull() + Wander(dt), _filling, calm / 2, dt) : percentFull();
    if (_part == 0 && Watches()) _side = -_side;
    _part = moveTowards(_part, Watches() ? 1 : 0, dt / glide);
    const Sight sight = At(_percent);
    _eye->Watch(sight.view, ease(Ease::InOutSine, _part));
    _heading = damp(_heading, HeadingFor(sight), _turning, calm, dt);
    _rig->setHorizontal(_rig->horizontal() + _heading - before);
}

// Beside a gum machine his balloon never fills: the eye goes to and fro.
float FillingEye::Wander(float dt) {
    constexpr float low = 15, far = 35;       // percent
    constexpr float patience = 4, whole = 26; // seconds
    _emptyFor = Watches() && percentFull() < low ? _emptyFor + dt : 0;
    return far * (1 - std::cos(2 * glm::pi<float>() * std::max(_emptyFor - patience, 0.f) / whole));
}

float FillingEye::HeadingFor(const Sight& sight) const {
    const bool isFull = percentFull() == 100;
    if (Watches()) return isFull ? ToGoal() : _side * sight.heading;
    constexpr float fade = 0.3f; // seconds: on his way to be popped he steers by what he sees
    return isFull && hero->GetGrounded() ? _heading + _turning * fade : 0;
}

} // namespace Game::Pelodrin::Chewing
