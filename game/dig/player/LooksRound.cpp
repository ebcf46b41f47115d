/*
 * Holds the tutorial arrows back while the digger stands in the open field, and switches itself
 * off with his first hole or his first step outside.
 */
#include "game/dig/player/LooksRound.h"

#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace DiggerMode::Character {

DESCRIBE(LooksRound) {}

void LooksRound::onFirstFrame() {
    _ground = World::find<TerrainRuntime>();
    get<Movement::IDigController>()->OnDigPerformed.add(this, [this](vec3) { setEnabled(false); });
    onFrame(); // before any stall calls him
}

void LooksRound::onFrame() {
    constexpr float moment = 0.3f; // seconds
    if (!_ground || !_ground->field().isOpen(object().position())) return setEnabled(false);
    // Renewed each frame, so the rest runs out by itself soon after this is disabled.
    Tutorial_Arrow_Manager::Rest(moment);
}

} // namespace DiggerMode::Character
