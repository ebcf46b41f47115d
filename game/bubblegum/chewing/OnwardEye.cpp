#include "game/bubblegum/chewing/OnwardEye.h"

#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"
#include "game/bubblegum/chewing/FillingEye.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/toolkit/ui/GumPopupManager.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(OnwardEye) {
    NEEDED(hero, balloon, ways, islands, machines, sights)
    OPERATIONS(GoOn, Begin, ComeBack)
}

constexpr double feast = 0.7; // seconds: before, he sees what he has got

void OnwardEye::Begin() {
    _runsAt = gameClock.time;
    _here = IslandHere();
    if (LooksOut()) ComeBack();
}

void OnwardEye::ComeBack() {
    _here = IslandHere();
    _eye->Stay();
    const Ref<OrbitRig> rig = get<OrbitRig>();
    _eye->SetInitialValue(yawOf(Next()->position() - hero->object().position()), rig->vertical());
}

void OnwardEye::onFrame() {
    if (hero->GetGrounded()) _here = IslandHere();
    _isThrown = IsThrown();
    if (HasPopped()) _eye->Stay(), GoOn();
    if (Jorrin::JorrinFramework::UI::PopupManager::IsAnyOpen()) return;
    if (!_isThrown && !hero->IsResting()) return RunOn();
    const Ref<SceneObject> next = Next();
    if (TurnsRound() && _eye->BouncesOn() && LooksAwayFrom(*next)) _shown = nullptr;
    if (_eye->IsTurned()) _shown = next, _isAimed = false; // a finger has the last word
    if (_isLooking && _full == 0) hero->ShowWholeFace();
    if (!_isThrown && !_isLooking && HasRested()) _eye->Enter(sights[_looks++ % sights.size()]), _isLooking = true;
    if (next == _shown || !(_isThrown || (HasRested() && LooksAwayFrom(*next)))) return;
    _shown = next, _isAimed = !_isThrown;
    _eye->LookOnTo(*next, _full > 0);
}

// Pushed straight on, he gets to what he was shown, or is led to, and is never held up for long.
void OnwardEye::RunOn() {
    _runsAt = gameClock.time;
    _shown = nullptr;
    if (std::exchange(_isLooking, false)) _eye->Leave();
    if (!hero->IsRunning() || gameClock.time < _doneAt + feast) return;
    const bool isAimed = std::exchange(_isAimed, false);
    if (isAimed) _eye->Stay();
    _eye->LeadRunner(Next()->position(), isAimed || LooksOut() ? 180 : Tutorial_Arrow_Manager::Goal() ? 25 : 0);
}

// He hasn't run on since.
bool OnwardEye::IsDone() const { return _runsAt < _doneAt + feast; }
bool OnwardEye::HasRested() const {
    constexpr double patience = 0.8; // seconds
    return gameClock.time > std::max(_runsAt + patience, _doneAt + feast);
}

bool OnwardEye::HasPopped() {
    const float before = std::exchange(_full, PlayerData::PlayerDataManager::Instance()->FullShare());
    return _full == 0 && before > 0;
}

// From the rim into the sky.
bool OnwardEye::LooksOut() const {
    constexpr float rim = 9, outward = 60; // metres from the middle; degrees
    const vec3 out = (hero->object().position() - ways[_here]->parent()->position()) * vec3(1, 0, 1);
    return glm::length(out) > rim && OffSight(out) < outward && !_eye->HasGoneRound();
}

bool OnwardEye::LooksAwayFrom(const SceneObject& next) const {
    constexpr float unseen = 30; // degrees
    const vec3 place = next.position();
    const bool isLed = IsDone() || Tutorial_Arrow_Manager::Goal(); // or he may look at whatever he likes
    return LooksOut() || (isLed && (OffSight(place - hero->object().position()) > unseen || IsBehindBalloon(place)));
}

float OnwardEye::OffSight(vec3 way) const { return std::abs(shortestAngle(get<OrbitRig>()->horizontal(), yawOf(way))); }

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
size_t OnwardEye::IslandHere() const {
    constexpr float lower = 2; // metres that he stands lower beside an island
    const float height = hero->object().position().y + lower;
    const auto above = std::ranges::find_if(ways, [&](auto& way) { return way->position().y > height; });
    return size_t(std::max<ptrdiff_t>(above - ways.begin(), 1) - 1);
}

bool OnwardEye::IsThrown() const {
    if (hero->GetGrounded() || _isThrown) return !hero->GetGrounded();
    constexpr float high = 11, near = 5; // metres: no hop, and from no other trampoline
    return hero->HighestPoint() > hero->object().position().y + high && FarFrom(*ways[_here]) < near;
}

bool OnwardEye::TurnsRound() { return !std::exchange(_falls, hero->IsFalling()) && _falls; }

Ref<SceneObject> OnwardEye::Next() const {
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    if (goal && Tutorial_Arrow_Manager::IsSeen() && !get<FillingEye>()->IsFilling()) return goal;
    const size_t there = std::min(_here + _isThrown, ways.size() - 1);
    if (LeadsOn(there)) return ways[there];
    return _isThrown ? ways[there]->parent() : machines[there];
}

bool OnwardEye::IsAtMachine() const { return Selling::BubbleSellingGameLogic::IsPlayerAtAny(); }
bool OnwardEye::LeadsOn(size_t island) const {
    if (!_isThrown && (_full == 0 || IsAtMachine())) return IsAtMachine(); // he sees what it was for
    const size_t highest = size_t(std::ranges::find(islands, NextSteps::IslandInReach()) - islands.begin());
    return highest > island || (!_isThrown && island + 1 == ways.size());
}

} // namespace Game::Pelodrin::Chewing
