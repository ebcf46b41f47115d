/*
 * Copies the player's avatar into its image once, on the first frame; if there is none yet, the
 * image keeps its sprite.
 */
#include "game/hub/race/PlayersFace.h"

#include "engine/scene/World.h"
#include "engine/ui/elements/Image.h"
#include "game/hub/race/ISkinWearer.h"

DESCRIBE(PlayersFace) {}

void PlayersFace::onFirstFrame() {
    const Ref<SceneObject> player = World::findByTag("Player");
    const Ref<ISkinWearer> skin = player ? player->getBelow<ISkinWearer>() : nullptr;
    if (skin && skin->Avatar()) get<Image>()->setSprite(skin->Avatar());
}
