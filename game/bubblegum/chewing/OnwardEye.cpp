#include "game/bubblegum/chewing/OnwardEye.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(OnwardEye) {
    NEEDED(hero, balloon, ways, islands, machines, sights)
    OPERATIONS(GoOn, ComeBack)
}

void OnwardEye::onFirstFrame() {
    _eye = get<PhysicsCharacterController::ThirdPersonCameraController>();
    _restsSince = gameClock.time;
}

void OnwardEye::LookSoon(bool isDone) {
    constexpr double feast = 1.4; // seconds: before, he sees what he has got
    constexpr double soon = 2.5;  // later he has a goal of his own
    _isDone = isDone;
    _looksFrom = gameClock.time + (isDone ? feast : 0);
    _looksUntil = _looksFrom + soon;
}

void OnwardEye::ComeBack() {
    _eye->Stay();
    const vec3 way = ways.front()->position() - hero->object().position();
    _eye->SetInitialValue(yawOf(way), get<OrbitRig>()->vertical());
}

void OnwardEye::onFrame() {
    const bool wasThrown = std::exchange(_isThrown, IsThrown());
    if (_isThrown && !wasThrown && WayHere() + 1 < ways.size())
        _eye->LookOnTo(LeadsOn() ? *ways[WayHere() + 1] : *machines[WayHere()], false);
    if (_isThrown) LookSoon(false);
    LookDown();
    LookHome();
    LeadRunner();
    if (HasPopped()) {
        _eye->Stay();
        LookSoon(hero->GetGrounded());
    }
    const bool rests = hero->IsResting();
    if (!rests) _restsSince = gameClock.time;
    if (IsCalledAnew() && rests && _isDone && _full == 0) _restsSince = -INFINITY;
    if (_eye->IsTurned()) _looksUntil = 0, _restsSince = INFINITY; // a finger has the last word
    ComeRound();
    if (!rests && std::exchange(_isLooking, false)) GoAlong();
    if (_isLooking && _full == 0) hero->ShowWholeFace();
    if (!rests || gameClock.time < _looksFrom || !Tutorial_Arrow_Manager::HasRested()) return;
    if (gameClock.time >= std::exchange(_looksUntil, 0)) return;
    if (const Ref<SceneObject> next = Next()) LookOnTo(*next);
}

// Whoever is thrown up in vain, again and again, is led on from the air.
void OnwardEye::LookDown() {
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    if (!_isThrown) _seenFromAir = nullptr;
    if (!_isThrown || !goal || !Tutorial_Arrow_Manager::IsSeen()) return;
    if (std::exchange(_seenFromAir, goal) != goal) _eye->LookOnTo(*goal, false);
}

// Whoever bounces on and on at the rim, and pushes out into the sky, is turned to where he can get on.
void OnwardEye::LookHome() {
    const bool turnsRound = !std::exchange(_falls, hero->IsFalling()) && _falls;
    if (!turnsRound || !_eye->BouncesOn() || _eye->IsTurned() || !LooksAway()) return;
    _isDone = true;
    _eye->LookOnTo(*Next(), false);
}

// Pushed straight on, he runs to what he was shown.
void OnwardEye::GoAlong() {
    _eye->Leave();
    const Ref<SceneObject> next = Next();
    if (next && hero->IsRunning()) _eye->LookOnTo(*next, false);
}

// Whoever pushes on and gets nowhere is turned to where he is led: the same push takes him there.
void OnwardEye::LeadRunner() {
    constexpr float step = 2;                // metres
    constexpr double patience = 0.7;         // seconds
    constexpr float astray = 50, there = 10; // degrees
    const vec3 place = hero->object().position();
    if (!hero->IsRunning() || glm::distance(place, _runsAt) > step) _runsAt = place, _runsAtSince = gameClock.time;
    if (!hero->IsRunning() || _eye->IsTurned() || !Tutorial_Arrow_Manager::Goal()) return void(_leadsRunner = false);
    const vec3 next = Tutorial_Arrow_Manager::NextTurn();
    const float ahead = _eye->object().euler().y;
    const auto off = [ahead](float way) { return std::abs(shortestAngle(ahead, way)); };
    const bool isStuck = gameClock.time > _runsAtSince + patience && off(hero->object().euler().y) < astray;
    _leadsRunner = off(yawOf(next - place)) > (_leadsRunner ? there : astray) && (_leadsRunner || isStuck);
    if (_leadsRunner) _eye->LeadRunner(next);
}

bool OnwardEye::IsCalledAnew() {
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    return std::exchange(_goal, goal) != goal && goal;
}

// Once in each rest and for each place that he is led to, as it takes a while.
void OnwardEye::ComeRound() {
    constexpr double patience = 0.8; // seconds
    if (gameClock.time < _restsSince + patience || !LooksAway()) return;
    _isDone = true;
    _looksFrom = gameClock.time;
    _looksUntil = _restsSince = INFINITY;
}

void OnwardEye::LookOnTo(const SceneObject& next) {
    _eye->LookOnTo(next, _full > 0);
    _eye->Enter(sights[_looks++ % sights.size()]);
    _isLooking = true;
}

bool OnwardEye::HasPopped() {
    const float before = std::exchange(_full, PlayerData::PlayerDataManager::Instance()->FullShare());
    return _full == 0 && before > 0;
}

// From the rim into the sky, or past where he is led, or his balloon hides that.
bool OnwardEye::LooksAway() const {
    constexpr float rim = 9;                   // metres from the middle
    constexpr float outward = 60, unseen = 38; // degrees
    const vec3 place = hero->object().position();
    const float ahead = yawOf(place - _eye->object().position());
    const auto off = [ahead](vec3 way) { return std::abs(shortestAngle(ahead, yawOf(way))); };
    const vec3 out = place - ways[WayHere()]->parent()->position();
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    return (glm::length(vec2(out.x, out.z)) > rim && off(out) < outward && !_eye->HasGoneRound()) ||
           (goal && (off(goal->position() - place) > unseen || IsBehindBalloon(goal->position())));
}

bool OnwardEye::IsBehindBalloon(vec3 place) const {
    if (_full == 0 || !balloon->childCount()) return false;
    const vec3 eye = _eye->object().position(), way = balloon->child(0)->child(0)->position() - eye;
    const float wide = glm::degrees(std::atan(balloon->scale().y / 2 / glm::length(way)));
    return glm::distance(place, eye) > glm::length(way) &&
           std::abs(shortestAngle(yawOf(way), yawOf(place - eye))) < wide;
}

float OnwardEye::FarFrom(const SceneObject& way) const {
    return glm::distance(way.position(), hero->object().position());
}
size_t OnwardEye::WayHere() const {
    constexpr float lower = 2; // metres that he stands lower beside an island
    const float height = hero->object().position().y + lower;
    const auto above = std::ranges::find_if(ways, [&](auto& way) { return way->position().y > height; });
    return size_t(std::max<ptrdiff_t>(above - ways.begin(), 1) - 1);
}

bool OnwardEye::IsThrown() const {
    if (hero->GetGrounded() || _isThrown) return !hero->GetGrounded();
    constexpr float high = 11, near = 5; // metres: no hop, and from no other trampoline
    return hero->HighestPoint() > hero->object().position().y + high && FarFrom(*ways[WayHere()]) < near;
}

Ref<SceneObject> OnwardEye::Next() const {
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    return goal || !_isDone ? goal : (LeadsOn() ? ways : machines)[WayHere()];
}

bool OnwardEye::LeadsOn() const {
    const bool isPopped = Selling::BubbleSellingGameLogic::IsPlayerAtAny(); // he sees what it was for
    if (_full == 0 && !_isThrown && !isPopped) return false;
    const ptrdiff_t here = ptrdiff_t(WayHere()),
                    highest = std::ranges::find(islands, NextSteps::IslandInReach()) - islands.begin();
    return highest > here || here + 1 == std::ssize(ways);
}

} // namespace Game::Pelodrin::Chewing
