/*
 * Spawns bots at the spawn points up to a maximum, gives them configs and a square to roam, and
 * later moves them back to the surface or to the first places. The methods that return bots or
 * list them on the depth display walk through spawnedNPCs and pass over those that are gone. A
 * display set later gets the bots that are already there.
 */
#include "game/bomb/bots/BombNPCSpawner.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/bomb/bots/AdvancedBombBrain.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/dig/DepthTracker.h"

namespace BombMode::Character::NPC {

using DiggerMode::Character::Movement::DepthTracker;

DESCRIBE(NPCSpawner) {
    NEEDED(npcPrototype, spawnPoints)
    FIELDS(npcConfigs, maxNPCs, spawnOnStart, autoAddDepthTracker, digableRangeSize, surfacePosition,
           surfaceSpreadRadius)
    OPERATIONS(SpawnNPCs, ClearAllNPCs, ReturnAllNPCsToSurface, ResetNPCsToSpawnPoints, SetMaxNPCs,
               RefreshDepthDisplayIntegration)
}

void NPCSpawner::onCreate() {
    // Copied once: moving a spawn point later changes where new bots appear, but not where a reset
    // puts them.
    for (const Ref<SceneObject>& point : spawnPoints)
        originalSpawnPositions.push_back(point ? point->position() : vec3(0));
    npcParent = SceneObject::create(object().name() + "_NPCs", &object());
}
void NPCSpawner::onFirstFrame() {
    if (spawnOnStart) SpawnNPCs();
}

void NPCSpawner::SpawnNPCs() {
    if (spawnPoints.empty()) return logWarning("[NPCSpawner] No spawn points!");
    // Comes after the check above, so without spawn points the present bots stay; otherwise they
    // are replaced, not added to.
    ClearAllNPCs();
    const vec3 half = vec3(digableRangeSize, 0, digableRangeSize) / 2.f;
    // Five allowed bots and three points give three. An empty point is skipped but still uses up
    // its turn, so fewer may come.
    const size_t count = std::min(spawnPoints.size(), size_t(maxNPCs));
    for (size_t i = 0; i < count; i++) {
        const Ref<SceneObject> point = spawnPoints[i];
        if (!point) continue;
        const Ref<SceneObject> bot = SpawnNPC(npcPrototype, point->position(), point->rotation(), npcParent);
        bot->setName(format("NPC_Bomb_{0}", i + 1)); // the sign over its head has another one
        if (autoAddDepthTracker && !bot->get<DepthTracker>()) AddDepthTracker(*bot);
        auto brain = bot->get<AdvancedBombBrain>();
        // Two configs go to three bots as 0, 1, 0; the check for an empty list also keeps the
        // remainder from dividing by zero.
        if (!npcConfigs.empty()) brain->SetConfig(npcConfigs[i % npcConfigs.size()]);
        brain->SetLimitRange({object().position() - half, object().position() + half});
    }
}

void NPCSpawner::AddDepthTracker(SceneObject& bot) {
    bot.add<DepthTracker>()->SetDepthScalingEnabled(false);
    if (depthDisplayUI) depthDisplayUI->AddBot(&bot); // it takes nobody without one
}

void NPCSpawner::Put(SceneObject& bot, vec3 place) {
    auto wayHome = bot.get<DiggerMode::Character::Management::ReturnToSurfaceController>();
    wayHome->SetSurfacePoint(place);
    wayHome->ReturnToSurface();
}

void NPCSpawner::ReturnAllNPCsToSurface() {
    for (const Ref<SceneObject>& bot : spawnedNPCs) {
        // Each bot gets its own spot in the disc, whose second axis becomes z: (0.6, -0.2) with
        // radius 5 around (0, 2, 0) gives (3, 2, -1).
        const vec2 aside = gameRandom.inDisc() * surfaceSpreadRadius;
        if (bot) Put(*bot, surfacePosition + vec3(aside.x, 0, aside.y));
    }
}

void NPCSpawner::ResetNPCsToSpawnPoints() {
    for (size_t i = 0; i < std::min(spawnedNPCs.size(), originalSpawnPositions.size()); i++)
        if (spawnedNPCs[i]) Put(*spawnedNPCs[i], originalSpawnPositions[i]);
}

void NPCSpawner::SetDepthDisplayUI(Ref<DiggerMode::Character::UI::DepthDisplayUI> depthUI) {
    depthDisplayUI = depthUI;
    RefreshDepthDisplayIntegration();
}

void NPCSpawner::RefreshDepthDisplayIntegration() {
    if (!depthDisplayUI) return;
    // Taking them all off first keeps a repeated call from listing a bot twice.
    for (const Ref<SceneObject>& bot : spawnedNPCs) depthDisplayUI->RemoveBot(bot);
    for (const Ref<SceneObject>& bot : spawnedNPCs)
        if (bot) depthDisplayUI->AddBot(bot);
}

} // namespace BombMode::Character::NPC
