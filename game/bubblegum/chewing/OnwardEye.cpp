#include "game/bubblegum/chewing/OnwardEye.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(OnwardEye) {
    NEEDED(hero, ways, sights)
    OPERATIONS(GoOn)
}

void OnwardEye::LookSoon(bool isDone) {
    constexpr double feast = 1.4; // seconds: before, he sees what he has got
    constexpr double soon = 2.5;  // later he has a goal of his own
    _isDone = isDone;
    _looksFrom = gameClock.time + (isDone ? feast : 0);
    _looksUntil = _looksFrom + soon;
}

void OnwardEye::onFrame() {
    const bool wasThrown = std::exchange(_isThrown, IsThrown());
    if (_isThrown && !wasThrown && NearestWay() + 1 < ways.size()) _eye->LookOnTo(*ways[NearestWay() + 1]);
    if (_isThrown) LookSoon(false);
    if (HasPopped()) {
        _eye->Stay();
        LookSoon(hero->GetGrounded());
    }
    if (_eye->IsTurned()) _looksUntil = 0; // a finger has the last word
    const bool rests = hero->GetGrounded() && !hero->IsJumping() && !hero->IsRunning();
    if (!rests && std::exchange(_isLooking, false)) _eye->Leave();
    if (!rests || gameClock.time < _looksFrom || gameClock.time >= std::exchange(_looksUntil, 0)) return;
    if (const Ref<SceneObject> next = Next()) LookOnTo(*next);
}

void OnwardEye::LookOnTo(const SceneObject& next) {
    _eye->LookOnTo(next);
    _eye->Enter(sights[_looks++ % sights.size()]);
    _isLooking = true;
}

bool OnwardEye::HasPopped() {
    const float before = std::exchange(_full, PlayerData::PlayerDataManager::Instance()->FullShare());
    return _full == 0 && before > 0;
}

float OnwardEye::FarFrom(const SceneObject& way) const {
    return glm::distance(way.position(), hero->object().position());
}
size_t OnwardEye::NearestWay() const {
    return size_t(std::ranges::min_element(ways, {}, [&](auto& way) { return FarFrom(*way); }) - ways.begin());
}

bool OnwardEye::IsThrown() const {
    if (hero->GetGrounded() || _isThrown) return !hero->GetGrounded();
    constexpr float high = 11, near = 5; // metres: no hop, and from no other trampoline
    return hero->HighestPoint() > hero->object().position().y + high && FarFrom(*ways[NearestWay()]) < near;
}

Ref<SceneObject> OnwardEye::Next() const {
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    return goal || !_isDone ? goal : ways[NearestWay()];
}

} // namespace Game::Pelodrin::Chewing
