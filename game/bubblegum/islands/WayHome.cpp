#include "game/bubblegum/islands/WayHome.h"

namespace Game::Pelodrin::Island {

DESCRIBE(WayHome) {}

void WayHome::onTriggerEnter(Ref<Collider> other) {
    if (other->object().tag() != "Player") return;
    if (Tutorial_Arrow_Manager::Goal().get() != &object()) _later = Tutorial_Arrow_Manager::Way();
    constexpr float clear = 2; // metres: nearer ones would run over his face as he comes back
    Tutorial_Arrow_Manager::PointTo(
        {.Start = &other->object(), .End = &object(), .OffsetStart = clear, .ReachedThreshold = 0});
}

void WayHome::onTriggerExit(Ref<Collider> other) {
    if (other->object().tag() != "Player" || Tutorial_Arrow_Manager::Goal().get() != &object()) return;
    Tutorial_Arrow_Manager::Stop();
    if (_later.Start && _later.End) Tutorial_Arrow_Manager::PointTo(std::exchange(_later, {}));
}

} // namespace Game::Pelodrin::Island
