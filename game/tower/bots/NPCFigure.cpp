/*
 * Draws one entry of the map at creation, so that the model and the face always belong together.
 */
#include "game/tower/bots/NPCFigure.h"

#include "engine/base/Random.h"
#include "engine/render/world/ModelRenderer.h"

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCFigure) { NEEDED(figures) }

void NPCFigure::onCreate() {
    auto figure = std::next(figures.begin(), gameRandom.range(0, int(figures.size())));
    get<ModelRenderer>()->setModel(figure->first);
    avatar = figure->second;
}

} // namespace RiridAzaDuvu::Character::NPC
