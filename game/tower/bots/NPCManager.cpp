#include "game/tower/bots/NPCManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/hub/walking/PlayersRoom.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/hud/HeightDisplayUI.h"
#include "game/tower/worlds/MRV_Static.h"

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCManager) {
    NEEDED(npcTemplate, npcConfigs, spawnPoints, towerEntrance, names)
    FIELDS(maxNPCs, spawnRadius, respawnTime, showDebug)
}

void NPCManager::onFirstFrame() {
    for (int i = 0; i < maxNPCs; i++) {
        SpawnNPC();
        const bool isClimbing = i % 2;
        if (isClimbing) activeNPCs.back()->StartOnLadder(gameRandom.range(2.f, 20.f));
    }
}

void NPCManager::onFrame() {
    std::erase_if(activeNPCs, [](const auto& npc) { return !npc; });
    if (GetActiveNPCCount() < maxNPCs && gameClock.time - lastSpawnTime >= respawnTime) SpawnNPC();
    KeepApart();
}

void NPCManager::SpawnNPC() {
    lastSpawnTime = gameClock.time;
    const vec2 off = gameRandom.inDisc() * spawnRadius;
    const vec3 place = gameRandom.pick(spawnPoints)->position() + vec3(off.x, 0, off.y);
    const quat anyWay = fromEuler(0, gameRandom.range(0.f, 360.f), 0);
    Ref<SceneObject> npc = World::instantiate(npcTemplate, place, anyWay, &object());
    npc->setName(format("NPC_{0}_{1}", gameRandom.pick(names), activeNPCs.size() + 1));
    activeNPCs.push_back(npc->get<NPCStateMachine>());
    activeNPCs.back()->showDebug = showDebug;
    activeNPCs.back()->SetUp(gameRandom.pick(npcConfigs), towerEntrance);
    if (auto race = World::find<HeightDisplayUI>(true)) race->AddBot(npc);
}

static constexpr float paceAside = 5; // metres a second

// The closer somebody is, the faster he goes out of the way.
static void stepAside(SceneObject& person, vec3 from, float room) {
    const vec3 off = person.position() - from;
    const float length = glm::length(off);
    if (length > room) return;
    const vec3 way = length > 0.01f ? off / length * vec3(1, 0, 1) : axisRight;
    person.get<CapsuleMover>()->move(way * (paceAside * (1 - length / room) * gameClock.deltaTime));
}

void NPCManager::KeepApart() {
    constexpr float room = 0.9f; // metres
    for (const auto& npc : activeNPCs) {
        if (npc->ClimbController()->IsClimbing()) {
            PassPlayer(*npc);
            continue;
        }
        LeaveRoomForPlayer(*npc);
        for (const auto& other : activeNPCs)
            if (other != npc && !other->ClimbController()->IsClimbing())
                stepAside(npc->object(), other->object().position(), room);
    }
}

void NPCManager::LeaveRoomForPlayer(NPCStateMachine& npc) {
    const vec3 way = outOfPlayersRoom(npc.object().position(), !npc.Motor()->IsGrounded());
    if (way != vec3(0)) npc.get<CapsuleMover>()->move(way * (paceAside * gameClock.deltaTime));
}

void NPCManager::PassPlayer(NPCStateMachine& npc) {
    constexpr float room = 1, sight = 6, pace = 3; // metres aside, metres up and down, metres a second
    if (!MRV_Static::TessarPlayer || !MRV_Static::TessarPlayer->IsClimbing()) return;
    const vec3 player = MRV_Static::TessarPlayer->object().position(), off = npc.object().position() - player;
    const vec3 right = cross(axisUp, npc.ClimbController()->LadderDirection());
    const float aside = dot(off, right), offMiddle = dot(player - towerEntrance->position(), right);
    const float side = std::copysign(1.f, std::abs(offMiddle) > 0.2f ? -offMiddle : aside); // with more room
    if (std::abs(off.y) > sight || aside * side > room) return;
    npc.get<CapsuleMover>()->move(right * (side * pace * gameClock.deltaTime));
}

} // namespace RiridAzaDuvu::Character::NPC
