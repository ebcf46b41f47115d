#include "game/dig/bots/NPCSpawner.h"

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Text.h"
#include "game/dig/bots/NPCPatrolController.h"
#include "game/dig/player/hud/DepthDisplayUI.h"

namespace DiggerMode::NPC {

DESCRIBE(NPCSpawner) {
    NEEDED(diggerNPCPrototype, patrolNPCPrototype, diggerPoints, patrolPoints)
    FIELDS(autoDiggerCount, autoPatrolCount, names)
}

static std::vector<vec3> placesBelow(const SceneObject& group) {
    std::vector<vec3> places;
    for (const Ref<SceneObject>& place : group.children()) places.push_back(place->position());
    return places;
}

void NPCSpawner::onFirstFrame() {
    gameRandom.shuffle(names);
    std::vector<vec3> holes = placesBelow(*diggerPoints);
    holes.resize(std::min(holes.size(), size_t(autoDiggerCount)));
    for (vec3 place : holes) SpawnNPC(diggerNPCPrototype, place);

    const std::vector<vec3> route = placesBelow(*patrolPoints);
    const size_t walkers = std::min(route.size(), size_t(autoPatrolCount));
    for (size_t i = 0; i < walkers; i++) { // evenly along the way
        Ref<SceneObject> bot = SpawnNPC(patrolNPCPrototype, route[(2 * i + 1) * route.size() / (2 * walkers)]);
        bot->get<NPCPatrolController>()->SetPatrolPoints(route);
    }
}

Ref<SceneObject> NPCSpawner::SpawnNPC(Ref<Template> prototype, vec3 place) {
    const quat anyWay = fromEuler(0, gameRandom.range(0.f, 360.f), 0);
    Ref<SceneObject> bot = World::instantiate(prototype, place, anyWay, &object());
    if (auto race = World::find<Character::UI::DepthDisplayUI>(true)) race->AddCharacter(bot, false);
    if (names.empty()) return bot;
    bot->setName(names.back());
    names.pop_back();
    if (auto sign = bot->getBelow<Text>(true)) sign->setText(bot->name());
    return bot;
}

} // namespace DiggerMode::NPC
