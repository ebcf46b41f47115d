/*
 * Makes and removes bots, and keeps three things in step: the list of bots, the depth display and
 * the stock of free names. A name leaves the stock with its bot and returns when DestroyAll
 * removes it.
 */
#include "game/dig/bots/BotSpawner.h"

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Text.h"

namespace DiggerMode::NPC {

DESCRIBE(BotSpawner) { FIELDS(names, depthDisplayUI) }

std::vector<vec3> BotSpawner::PlacesBelow(const SceneObject& group) {
    std::vector<vec3> places;
    for (const Ref<SceneObject>& place : group.children()) places.push_back(place->position());
    return places;
}

Ref<SceneObject> BotSpawner::SpawnNPC(Ref<Template> prototype, vec3 place, quat rotation, Ref<SceneObject> parent) {
    Ref<SceneObject> bot = World::instantiate(prototype, place, rotation, parent);
    spawnedNPCs.push_back(bot);
    if (!depthDisplayUI) depthDisplayUI = World::find<Character::UI::DepthDisplayUI>(true);
    if (depthDisplayUI) depthDisplayUI->AddBot(bot);
    // When the names run out, the bot keeps the one it was made with.
    if (names.empty()) return bot;
    // Swapped to the end, the picked name can be popped without moving the others, and no other
    // bot draws it meanwhile.
    std::swap(gameRandom.pick(names), names.back());
    bot->setName(names.back());
    names.pop_back();
    if (auto sign = bot->getBelow<Text>(true)) sign->setText(bot->name());
    return bot;
}

void BotSpawner::DestroyAll() {
    // The list is emptied first, so a second call finds nothing to do.
    for (const Ref<SceneObject>& bot : std::exchange(spawnedNPCs, {})) {
        if (!bot) continue;
        // Taken off the display while the bot still exists.
        if (depthDisplayUI) depthDisplayUI->RemoveBot(bot);
        const Ref<Text> sign = bot->getBelow<Text>(true);
        names.push_back(sign ? sign->text() : bot->name());
        World::destroy(bot);
    }
}

} // namespace DiggerMode::NPC
