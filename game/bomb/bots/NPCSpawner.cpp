/*
 * Puts one bot on each place below the spawn points, as far as the maximum allows, and gives it
 * its behaviour and its range. The bots stay in a list, which the return to the surface goes
 * through later.
 */
#include "game/bomb/bots/NPCSpawner.h"

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/bomb/bots/AdvancedBombBrain.h"
#include "game/dig/player/ReturnToSurfaceController.h"

namespace BombMode::Character::NPC {

DESCRIBE(NPCSpawner) {
    NEEDED(npcPrototype, npcConfigs, spawnPoints)
    FIELDS(maxNPCs, digableRangeSize, surfacePosition, surfaceSpreadRadius)
}

void NPCSpawner::onFirstFrame() {
    const vec3 half = vec3(digableRangeSize, 0, digableRangeSize) / 2.f;
    std::vector<vec3> places = PlacesBelow(*spawnPoints);
    places.resize(std::min(places.size(), size_t(maxNPCs)));
    for (vec3 place : places) {
        Ref<SceneObject> bot = SpawnNPC(npcPrototype, place);
        auto brain = bot->get<AdvancedBombBrain>();
        // The bot joins the list only below, so the size counts those before it: with two configs,
        // three bots get numbers 0, 1 and 0.
        brain->SetConfig(npcConfigs[spawnedNPCs.size() % npcConfigs.size()]);
        // The half has no height, so a size of 10 gives a flat square reaching 5 metres to each
        // side.
        brain->SetLimitRange({object().position() - half, object().position() + half});
        spawnedNPCs.push_back(bot);
    }
}

void NPCSpawner::ReturnAllNPCsToSurface() {
    for (const Ref<SceneObject>& bot : spawnedNPCs) {
        const vec2 aside = gameRandom.inDisc() * surfaceSpreadRadius;
        auto wayHome = bot->get<DiggerMode::Character::Management::ReturnToSurfaceController>();
        wayHome->SetSurfacePoint(surfacePosition + vec3(aside.x, 0, aside.y));
        wayHome->ReturnToSurface();
    }
}

} // namespace BombMode::Character::NPC
