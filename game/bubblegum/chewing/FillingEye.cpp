/*
 * Blends the camera into views chosen by how full the storage is, while somebody rests after
 * chewing. Chew stamps the time, moving wipes the stamp, and onFrame turns it into a weight that
 * glides between 0 and 1. When the weight is back at 0, the next set of views takes its turn.
 */
#include "game/bubblegum/chewing/FillingEye.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(FillingEye) {
    NEEDED(hero, sights)
    OPERATIONS(Chew)
}

constexpr float patience = 6; // seconds; whoever is full and stays is shown the way

void FillingEye::Chew() {
    _chewedAt = gameClock.time;
    Tutorial_Arrow_Manager::SetBusy(patience);
}

void FillingEye::onFrame() {
    constexpr float calm = 0.6f, glide = 1.2f; // seconds that it lags behind, and from one view to another
    const float dt = gameClock.deltaTime, percent = 100 * PlayerData::PlayerDataManager::Instance()->FullShare();
    if (!hero->IsResting()) _chewedAt = -INFINITY;
    // A full balloon holds the view beyond the patience until he moves, since the wiped stamp is
    // minus infinity.
    const bool isFull = percent == 100, watches = gameClock.time < _chewedAt + patience || (_chewedAt > 0 && isFull);
    if (hero->IsResting() && percent > 0) hero->ShowFaceFromRight(); // his balloon doesn't hide where he goes next
    get<OrbitRig>()->setHolds(percent > 0);
    // With no view showing, the percent jumps to its value, so that the next glide doesn't start
    // from an old one.
    _percent = _part > 0 ? damp(_percent, percent, _filling, calm, dt) : percent;
    if (std::exchange(_part, moveTowards(_part, watches ? 1 : 0, dt / glide)) > 0 && _part == 0) _fills++;
    _eye->Watch(At(_percent), ease(Ease::InOutSine, _part));
}

PhysicsCharacterController::EyeView FillingEye::At(float percent) const {
    const std::map<int, PhysicsCharacterController::EyeView>& views = sights[_fills % sights.size()];
    // Needs a view in each set. Between two keys it mixes them, outside it holds the nearest: with
    // keys 0 and 50, 25 percent gives an even mix.
    const auto next = views.upper_bound(int(percent));
    if (next == views.begin()) return next->second;
    const auto& [from, before] = *std::prev(next);
    if (next == views.end()) return before;
    const auto& [to, after] = *next;
    const float way = ease(Ease::InOutSine, (percent - float(from)) / float(to - from));
    return {mix(before.ring, after.ring, way), lerp(before.fieldOfView, after.fieldOfView, way)};
}

} // namespace Game::Pelodrin::Chewing
