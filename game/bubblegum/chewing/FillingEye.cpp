#include "game/bubblegum/chewing/FillingEye.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(FillingEye::Sight) { FIELDS(view, heading) }
DESCRIBE(FillingEye) {
    NEEDED(hero, sights)
    OPERATIONS(Chew)
}

static float percentFull() { return 100 * PlayerData::PlayerDataManager::Instance()->FullShare(); }

void FillingEye::Chew() {
    _chewedAt = gameClock.time;
    if (std::exchange(_isTurned, false)) _way = nullptr; // he asks again
}

bool FillingEye::IsFilling() const {
    return _watches && percentFull() < 100 && !Selling::BubbleSellingGameLogic::IsPlayerAtAny();
}

void FillingEye::onFrame() {
    const bool rests = hero->IsResting();
    if (!rests) _chewedAt = -INFINITY;
    _isTurned |= _eye->IsTurned();
    constexpr double patience = 6; // seconds; whoever is full and stays is shown the way
    _watches = gameClock.time < _chewedAt + patience || (_chewedAt > 0 && percentFull() == 100);
    const Ref<SceneObject> goal = _isTurned || IsFilling() ? nullptr : Tutorial_Arrow_Manager::Goal();
    if (_watches || (rests && IsBehindBalloon())) ShowFace(bool(goal));
    get<OrbitRig>()->setGoesRound(!Selling::BubbleSellingGameLogic::IsPlayerAtAny());
    if (_watches && _part == 0) _side = -_side;
    ShowWay(goal);
    GoRoundHim(rests ? 1.2f : 0.4f); // or whoever runs straight on ends beside where he looked first
}

// The eye shows on the right where he is led, so that his balloon belongs on the left.
void FillingEye::ShowFace(bool isLed) { isLed ? hero->ShowFaceFromRight() : hero->ShowFace(); }

// From one of its sights to the next, and back to where the eye was before.
void FillingEye::GoRoundHim(float calm) {
    constexpr float glide = 1.2f; // seconds
    const float dt = gameClock.deltaTime;
    _percent = _part > 0 ? damp(_percent, percentFull(), _filling, calm / 2, dt) : percentFull();
    _part = moveTowards(_part, _watches ? 1 : 0, dt / glide);
    const Sight sight = At(_percent);
    _eye->Watch(sight.view, ease(Ease::InOutSine, _part));
    _eye->GoRound(_watches && !_way ? _side * sight.heading : 0, calm);
}

// For the eye.
bool FillingEye::IsBehindBalloon() const {
    constexpr float turned = 140; // degrees
    const float away = shortestAngle(_eye->object().euler().y, hero->Model().euler().y);
    return percentFull() > 0 && std::abs(away) > turned;
}

// Beside his balloon as long as he stands, and straight ahead as soon as he runs.
void FillingEye::ShowWay(const Ref<SceneObject>& goal) {
    const Ref<SceneObject> shown = std::exchange(_way, _watches ? goal : nullptr);
    if (goal && _way != shown) _eye->LookOnTo(*goal, _watches);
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

} // namespace Game::Pelodrin::Chewing
