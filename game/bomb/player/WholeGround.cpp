/*
 * Waits for the player to return to the surface and then resets the terrain round this object;
 * without a player, his way home or terrain it does nothing.
 */
#include "game/bomb/player/WholeGround.h"

#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/player/ReturnToSurfaceController.h"

using DiggerMode::Character::Management::ReturnToSurfaceController;

namespace BombMode::Character::Management {

DESCRIBE(WholeGround) { FIELDS(radius) }

void WholeGround::onFirstFrame() {
    Ref<SceneObject> player = World::findByTag("Player");
    auto wayHome = player ? player->get<ReturnToSurfaceController>() : nullptr;
    Ref<TerrainRuntime> ground = World::find<TerrainRuntime>();
    if (!wayHome || !ground) return;
    // The place is read when he returns, not now, so if this object has moved the ground is reset
    // where it stands then.
    wayHome->OnReturnedToSurface.add(this, [this, ground] {
        ground->modify({.position = object().position(), .action = TerrainAction::Reset, .size = radius});
    });
}

} // namespace BombMode::Character::Management
