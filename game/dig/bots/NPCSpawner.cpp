#include "game/dig/bots/NPCSpawner.h"

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Text.h"
#include "game/dig/bots/NPCPatrolController.h"
#include "game/dig/player/hud/DepthDisplayUI.h"

namespace DiggerMode::NPC {

DESCRIBE(NPCSpawner) {
    NEEDED(diggerNPCPrototype, patrolNPCPrototype, patrolPoints)
    FIELDS(diggerPoints, patrolStarts, names)
}

void NPCSpawner::onFirstFrame() {
    gameRandom.shuffle(names);
    for (vec3 place : diggerPoints) SpawnNPC(diggerNPCPrototype, place);

    std::vector<vec2> route;
    for (const Ref<SceneObject>& point : patrolPoints->children()) {
        const vec3 place = object().toLocal(point->position());
        route.emplace_back(place.x, place.z);
    }
    for (vec3 place : patrolStarts)
        SpawnNPC(patrolNPCPrototype, place)->get<NPCPatrolController>()->SetPatrolPoints(route);
}

Ref<SceneObject> NPCSpawner::SpawnNPC(Ref<Template> prototype, vec3 place) {
    const quat anyWay = fromEuler(0, gameRandom.range(0.f, 360.f), 0);
    Ref<SceneObject> bot = World::instantiate(prototype, object().toWorld(place), anyWay, &object());
    if (auto race = World::find<Character::UI::DepthDisplayUI>(true)) race->AddCharacter(bot, false);
    if (names.empty()) return bot;
    bot->setName(names.back());
    names.pop_back();
    if (auto sign = bot->getBelow<Text>(true)) sign->setText(bot->name());
    return bot;
}

} // namespace DiggerMode::NPC
