/*
 * Keeps its widget useful except while a ride home is on; a player without a RideHome leaves it
 * useful throughout.
 */
#include "game/dig/player/hud/HudWhileFree.h"

#include "engine/scene/World.h"
#include "game/dig/player/RideHome.h"

namespace DiggerMode::Character::UI {

DESCRIBE(HudWhileFree) {}

void HudWhileFree::onFirstFrame() {
    _ride = World::findByTag<RideHome>("Player");
    ShownWhenUseful::onFirstFrame();
}

bool HudWhileFree::IsUseful() const { return !_ride || !_ride->IsOn(); }

} // namespace DiggerMode::Character::UI
