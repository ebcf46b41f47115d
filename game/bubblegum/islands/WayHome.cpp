#include "game/bubblegum/islands/WayHome.h"

#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Island {

DESCRIBE(WayHome) {}

void WayHome::onTriggerEnter(Ref<Collider> other) {
    if (other->object().tag() != "Player" || Tutorial_Arrow_Manager::IsPointing()) return;
    constexpr float behindEye = 6; // metres: nearer ones would run into the eye of whoever looks away
    Tutorial_Arrow_Manager::PointTo(
        {.Start = &other->object(), .End = &object(), .OffsetStart = behindEye, .ReachedThreshold = 0});
}
void WayHome::onTriggerExit(Ref<Collider> other) {
    if (other->object().tag() == "Player") Tutorial_Arrow_Manager::StopLeadingTo(&object());
}

} // namespace Game::Pelodrin::Island
