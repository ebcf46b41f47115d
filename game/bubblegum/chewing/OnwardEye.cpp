#include "game/bubblegum/chewing/OnwardEye.h"

#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/moments/Moment.h"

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
    _here = IslandHere();
    _eye->SetInitialValue(yawOf(Next()->position() - hero->object().position()), get<OrbitRig>()->vertical());
}

void OnwardEye::onFrame() {
    constexpr double feast = 0.7; // seconds in which he still runs where he has got something
    if (hero->GetGrounded()) _here = IslandHere();
    _isThrown = IsThrown();
    const bool isDone = _doneAt > 0, isEmpty = IsEmpty();
    const bool sells = Selling::BubbleSellingGameLogic::IsSelling();
    const bool looksOn = sells || (isDone && isEmpty) || PlayerData::PlayerDataManager::Instance()->FullShare() == 1;
    const Ref<SceneObject> next = Next();
    const bool isBusy = OrbitRig::covered() || Moment::isOn(); // with what he sees instead
    const Ref<SceneObject> shown = _isThrown || (looksOn && hero->IsResting() && !isBusy) ? next : nullptr;
    if (std::exchange(_shown, shown) != shown && shown) _eye->LookOnTo(*shown);
    const bool rested = std::exchange(_rests, !hero->IsRunning());
    if (!_rests && gameClock.time > _doneAt + feast) {
        const bool isLed = isDone || Tutorial_Arrow_Manager::Goal();
        _eye->LeadRunner(next->position(), !isLed ? 0 : rested ? 60 : 25); // straight on to what he was shown
        _doneAt = -INFINITY;
    }
    constexpr double breath = 1; // seconds
    if (!_rests) _ranAt = gameClock.time;
    if (isEmpty && gameClock.time > _ranAt + breath) hero->ShowWholeFace();
    get<OrbitRig>()->setNext(isDone || LooksOut() ? next : nullptr);
}

bool OnwardEye::IsEmpty() { return PlayerData::PlayerDataManager::Instance()->CurrentBubbleCount() == 0; }

// From the rim into the sky.
bool OnwardEye::LooksOut() const {
    constexpr float rim = 9, outward = 60; // metres from the middle; degrees
    const vec3 out = (hero->object().position() - ways[_here]->parent()->position()) * vec3(1, 0, 1);
    return glm::length(out) > rim && std::abs(shortestAngle(get<OrbitRig>()->horizontal(), yawOf(out))) < outward;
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
    const vec3 place = hero->object().position();
    return hero->HighestPoint() > place.y + high && glm::distance(ways[_here]->position(), place) < near;
}

Ref<SceneObject> OnwardEye::Next() const {
    // Who stays and chews there looks at the machine as long as he does.
    if (!_isThrown && Selling::BubbleSellingGameLogic::IsSelling()) return machines[_here];
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    if (goal && Tutorial_Arrow_Manager::IsSeen()) return goal;
    const size_t there = std::min(_here + _isThrown, ways.size() - 1);
    if (LeadsOn(there)) return ways[there];
    return _isThrown ? ways[there]->parent() : machines[there];
}

bool OnwardEye::LeadsOn(size_t island) const {
    const bool isAtMachine = Selling::BubbleSellingGameLogic::IsPlayerAtAny();
    if (!_isThrown && (IsEmpty() || isAtMachine)) return isAtMachine; // he sees what it was for
    const size_t highest = size_t(std::ranges::find(islands, NextSteps::IslandInReach()) - islands.begin());
    return highest > island || (!_isThrown && island + 1 == ways.size());
}

} // namespace Game::Pelodrin::Chewing
