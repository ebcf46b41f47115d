#include "game/bubblegum/chewing/FillingEye.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(FillingEye::Sight) { FIELDS(view, heading) }
DESCRIBE(FillingEye) {
    NEEDED(hero, sights)
    FIELDS(ways)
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

constexpr float past = 9; // degrees that the eye looks past him, on the right: pushed straight on, he runs there

// Degrees that bring the goal before him, or at most so far to the right of it.
float FillingEye::ToGoal(float right) const {
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    if (_isTurned) return _eye->Round();
    if (!goal) return 0;
    const float off = shortestAngle(_rig->horizontal() - _eye->Round(), HeadingTo(*goal));
    return off - std::clamp(off, past, past + right);
}

// The eye begins anew, with the way on before him, when a trampoline throws him, and as soon as he rests after that or
// after a pop.
void FillingEye::LookOn(bool rests) {
    constexpr double soon = 2.5;  // seconds: later he has a goal of his own
    constexpr double feast = 1.4; // and before, he sees what his balloon has brought
    constexpr float wayOn = 18;   // degrees of the world: from a machine, the way up and all stands
    constexpr float around = 9;   // metres
    constexpr float far = 45;     // degrees: whoever runs steers by what he sees, and isn't turned so far
    if (rests && gameClock.time >= _asksFrom && gameClock.time < std::exchange(_asksUntil, 0)) {
        const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
        if (goal || IsAtMachine(around)) LookTo(goal ? HeadingTo(*goal) : wayOn);
    }
    const float before = std::exchange(_full, percentFull());
    const bool hasPopped = _full == 0 && before > 0;
    if (hasPopped) _poppedFrom = hero->object().position();
    const bool wasThrown = std::exchange(_isThrown, IsThrown());
    const Ref<SceneObject> next = _isThrown && !wasThrown ? WayUp(1) : nullptr;
    if (next) LookTo(HeadingTo(*next));
    if (hasPopped || _isThrown) {
        _asksFrom = gameClock.time + (hasPopped ? feast : 0);
        _asksUntil = _asksFrom + soon;
    }
    if (hasPopped || (hero->IsRunning() && std::abs(_eye->Round()) > far && _full < 100)) _eye->Stay();
}

// Up from an island, and still in the air.
bool FillingEye::IsThrown() const {
    constexpr float high = 11; // metres: no hop
    const bool rises = hero->HighestPoint() > hero->object().position().y + high;
    return !hero->GetGrounded() && (_isThrown || (rises && WayUp(0)));
}

// From his island, if it begins so near, or from one further up.
Ref<SceneObject> FillingEye::WayUp(size_t further) const {
    constexpr float reach = 5; // metres
    const auto isNear = [&](const Ref<SceneObject>& way) {
        const vec3 to = way->position() - hero->object().position();
        return glm::length(to) < reach;
    };
    const size_t number = size_t(std::ranges::find_if(ways, isNear) - ways.begin()) + further;
    return number < ways.size() ? ways[number] : nullptr;
}

float FillingEye::HeadingTo(const SceneObject& goal) const {
    return yawOf(goal.position() - hero->object().position());
}

void FillingEye::LookTo(float heading) {
    if (_isTurned || _eye->LooksHome()) return;
    _eye->LookAhead(heading - past);
    _ahead = 0;
    _side = std::copysign(1.f, _eye->Round()); // away from the machine that he comes from
}

void FillingEye::onFrame() {
    const bool rests = hero->GetGrounded() && !hero->IsJumping() && !hero->IsRunning();
    if (!rests) _chewedAt = -INFINITY;
    if (Watches()) hero->ShowFace();
    _isTurned |= _eye->IsTurned();
    LookOn(rests);
    constexpr float glide = 0.6f;           // seconds
    const float calm = rests ? 1.2f : 0.4f; // or whoever runs straight on ends beside where he looked first
    const float dt = gameClock.deltaTime;
    _percent = _part > 0 ? damp(_percent, percentFull() + Wander(dt), _filling, calm / 2, dt) : percentFull();
    constexpr float beside = 3; // metres: a machine is so large that from near by its head would be cut off
    const bool comesClose = Watches() && !IsAtMachine(beside);
    if (_part == 0 && comesClose) _side = -_side;
    _part = moveTowards(_part, comesClose ? 1 : 0, dt / glide);
    const Sight sight = At(_percent);
    _eye->Watch(sight.view, ease(Ease::InOutSine, _part));
    _eye->GoRound(HeadingFor(sight), calm);
}

bool FillingEye::IsAtMachine(float near) const { return glm::distance(hero->object().position(), _poppedFrom) < near; }

// Beside a gum machine his balloon never fills: the eye goes to and fro.
float FillingEye::Wander(float dt) {
    constexpr float low = 15, far = 35;       // percent
    constexpr float patience = 4, whole = 26; // seconds
    _emptyFor = Watches() && percentFull() < low ? _emptyFor + dt : 0;
    return far * (1 - std::cos(2 * glm::pi<float>() * std::max(_emptyFor - patience, 0.f) / whole));
}

float FillingEye::HeadingFor(const Sight& sight) {
    const bool isFull = percentFull() == 100;
    constexpr float clear = 22, near = 8; // degrees: he sees it beside his balloon, and runs straight there
    if (Watches() && isFull) _ahead = ToGoal(near);
    if (Watches()) return isFull ? ToGoal(clear) : _side * sight.heading;
    return isFull ? _ahead : 0;
}

} // namespace Game::Pelodrin::Chewing
