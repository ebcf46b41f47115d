/*
 * Turns the camera towards the player's next goal while he runs, is thrown up, or looks out from
 * an island's rim. Each frame first settles which island he is on and whether he is thrown; Next
 * picks the goal from these, and the eye and the rig are told of it. One index serves ways,
 * islands and machines alike.
 */
#include "game/bubblegum/chewing/OnwardEye.h"

#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(OnwardEye) {
    NEEDED(hero, ways, islands, machines)
    OPERATIONS(GoOn, Begin, ComeBack)
}

void OnwardEye::Begin() {
    _here = IslandHere();
    if (LooksOut()) ComeBack();
}

void OnwardEye::ComeBack() {
    GoOn();
    // Has to come before Next, which chooses by the island he is on.
    _here = IslandHere();
    _eye->SetInitialValue(yawOf(Next()->position() - hero->object().position()), get<OrbitRig>()->vertical());
}

void OnwardEye::onFrame() {
    constexpr double step = 0.7, breath = 1; // seconds: that leads him away from a stall; until he shows his face
    constexpr float fence = 16;              // metres from an island's middle
    const Ref<OrbitRig> rig = get<OrbitRig>();
    // In the air the last island stays, as his height alone could give a higher one.
    if (hero->GetGrounded()) _here = IslandHere();
    _isThrown = IsThrown();
    // A run within 0.7 seconds of _doneAt doesn't count, so a few steps then don't wipe it; the
    // end of a run that counts does.
    const bool runs = hero->IsRunning() && gameClock.time > _doneAt + step;
    if (std::exchange(_runs, runs) && !runs) _doneAt = -INFINITY;
    const bool isDone = _doneAt > 0;
    const Ref<SceneObject> next = Next(), shown = _isThrown ? next : nullptr;
    // Only a change of goal makes the eye look on, not each frame of the flight.
    if (std::exchange(_shown, shown) != shown && shown) _eye->LookOnTo(*shown);
    const Ref<SceneObject> led = isDone ? next : Tutorial_Arrow_Manager::Goal();
    if (runs && led) _eye->LeadRunner(led->position());
    if (runs) _ranAt = gameClock.time;
    if (IsEmpty() && gameClock.time > _ranAt + breath) hero->ShowWholeFace();
    rig->setNext(isDone || LooksOut() ? next : nullptr);
    rig->setYard(ways[_here]->parent()->position(), fence);
}

bool OnwardEye::IsEmpty() { return PlayerData::PlayerDataManager::Instance()->CurrentBubbleCount() == 0; }

// From the rim into the sky.
bool OnwardEye::LooksOut() const {
    constexpr float rim = 9, outward = 60; // metres from the middle; degrees
    // Height is dropped, so only the way across the ground counts: 10 metres from the middle and
    // facing 50 degrees off straight outward is looking out.
    const vec3 out = (hero->object().position() - ways[_here]->parent()->position()) * vec3(1, 0, 1);
    return glm::length(out) > rim && std::abs(shortestAngle(get<OrbitRig>()->horizontal(), yawOf(out))) < outward;
}

size_t OnwardEye::IslandHere() const {
    constexpr float lower = 2; // metres that he stands lower beside an island
    const float height = hero->object().position().y + lower;
    // Needs ways in rising order. With heights 0, 50 and 100 and him at 49, the limit is 51, the
    // third is the first above it, and he is on the second. Below the first he still counts as on
    // the first.
    const auto above = std::ranges::find_if(ways, [&](auto& way) { return way->position().y > height; });
    return size_t(std::max<ptrdiff_t>(above - ways.begin(), 1) - 1);
}

bool OnwardEye::IsThrown() const {
    // Once thrown he stays so until he lands, though the rise that is left soon drops below 11
    // metres.
    if (hero->GetGrounded() || _isThrown) return !hero->GetGrounded();
    constexpr float high = 11, near = 5; // metres: no hop, and from no other trampoline
    const vec3 place = hero->object().position();
    return hero->HighestPoint() > place.y + high && glm::distance(ways[_here]->position(), place) < near;
}

Ref<SceneObject> OnwardEye::Next() const {
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    if (goal && Tutorial_Arrow_Manager::IsSeen()) return goal;
    // In flight the goal is one island further up, and the last one stands in for itself.
    const size_t there = std::min(_here + _isThrown, ways.size() - 1);
    if (LeadsOn(there)) return ways[there];
    return _isThrown ? ways[there]->parent() : machines[there];
}

bool OnwardEye::LeadsOn(size_t island) const {
    const bool isAtMachine = Selling::BubbleSellingGameLogic::IsPlayerAtAny();
    // On the ground, being at a machine leads to the way onward, and an empty balloon elsewhere
    // leads to the machine.
    if (!_isThrown && (IsEmpty() || isAtMachine)) return isAtMachine; // he sees what it was for
    const size_t highest = size_t(std::ranges::find(islands, NextSteps::IslandInReach()) - islands.begin());
    // The last island has none above it to reach, so on the ground it leads to its own way
    // regardless.
    return highest > island || (!_isThrown && island + 1 == ways.size());
}

} // namespace Game::Pelodrin::Chewing
