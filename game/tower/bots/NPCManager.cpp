/*
 * Fills the surroundings with NPCs and looks after them frame by frame. The first frame spawns a
 * whole group; later frames drop those who are gone, refill one at a time and then shift the rest
 * so that they keep clear of each other and of the player. All of this works on the one list of
 * active NPCs. Apart from the frames, a great landing makes them jump, and a changed face may give
 * them another config.
 */
#include "game/tower/bots/NPCManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "game/core/impact/Impact.h"
#include "game/hub/race/ISkinWearer.h"
#include "game/hub/walking/PlayersRoom.h"
#include "game/tower/climber/Antics.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/climber/TowerHeightTracker.h"
#include "game/tower/hud/HeightDisplayUI.h"
#include "game/tower/worlds/MRV_Static.h"

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCManager) {
    NEEDED(npcTemplate)
    FIELDS(npcConfigs, doublesConfig, spawnPoints, towerEntrance, maxNPCs, spawnRadius, respawnTime, enableAutoSpawn,
           heightDisplayUI, enableHeightDisplay, showDebug)
    OPERATIONS(SpawnNPC)
}

void NPCManager::onCreate() {
    Impact::expect("overtaken");
    MRV_Static::OnGreatLanding.add(this, &Self::ThrowUp);
    if (!heightDisplayUI) heightDisplayUI = World::find<HeightDisplayUI>(true);
}

void NPCManager::onFirstFrame() {
    if (MRV_Static::TessarPlayer) WatchFace(MRV_Static::TessarPlayer->object());
    // Counts attempts, not people: whoever finds no place is left to the refill in onFrame.
    for (int i = 0; enableAutoSpawn && i < maxNPCs; i++) SpawnNPC();
    // Every second one begins on the ladder: of ten, those at 1, 3, 5, 7 and 9.
    for (size_t i = 1; i < activeNPCs.size(); i += 2) activeNPCs[i]->StartOnLadder(gameRandom.range(2.f, 20.f));
}

void NPCManager::onFrame() {
    // Must come first, since the count below and KeepApart rely on a list without empty entries.
    std::erase_if(activeNPCs, [](const auto& npc) { return !npc; });
    // The time runs from the last refill, not from the moment somebody went. If that was long ago
    // he is replaced at once, but of two who go together the second is replaced 30 seconds after
    // the first.
    if (enableAutoSpawn && GetActiveNPCCount() < maxNPCs && gameClock.time - lastSpawnTime >= respawnTime) {
        lastSpawnTime = gameClock.time;
        SpawnNPC();
    }
    KeepApart();
}

// The ground heaves under those who stand there, one after the other.
void NPCManager::ThrowUp() {
    constexpr float wave = 25; // metres a second
    for (const auto& npc : activeNPCs) {
        const float away = distance(npc->object().position(), MRV_Static::TessarPlayer->object().position());
        // Somebody 50 metres away jumps after 2 seconds. He may be gone by then, hence the second
        // look at the reference.
        delayedCall(away / wave, [npc] {
            if (npc) npc->Motor()->Jump();
        }).endWith(this);
    }
}

static const std::vector<std::string> names{
    "Pip",        "Mo",          "Lulu",        "Tilly",        "Bo",         "Nia",           "Otto",
    "Zuzu",       "Kiki",        "Remi",        "Juno",         "Ravi",       "Mika",          "Bibi",
    "Theo",       "Momo Pickle", "Lola Button", "Finn Pudding", "Ida Waffle", "Benny Bubbles", "Suki Sunbeam",
    "Max Muffin", "Coco Pompom"};

std::optional<vec3> NPCManager::FindPlace() const {
    const auto aside = [this] {
        const vec2 off = gameRandom.inDisc() * spawnRadius;
        return vec3(off.x, 0, off.y);
    };
    // Beside a spawn point the height of the point is kept and no ground is sought.
    if (const Ref<SceneObject> point = spawnPoints.empty() ? nullptr : gameRandom.pick(spawnPoints))
        return point->position() + aside();
    constexpr float above = 10; // metres
    // The ray reaches from 10 metres above the manager to 10 below. After ten misses there is no
    // place, and SpawnNPC does nothing.
    for (int tries = 0; tries < 10; tries++)
        if (auto ground = Physics::castRay(object().position() + aside() + axisUp * above, -axisUp, 2 * above))
            return ground.point;
    return {};
}

void NPCManager::SpawnNPC() {
    const std::optional<vec3> place = FindPlace();
    if (!place) return;
    const quat anyWay = fromEuler(0, gameRandom.range(0.f, 360.f), 0);
    const Ref<SceneObject> person = World::instantiate(npcTemplate, *place, anyWay, &object());
    const Ref<NPCStateMachine> npc = person->get<NPCStateMachine>();
    if (!npc) {
        logError("The npcTemplate of " + object().name() + " has no NPCStateMachine");
        return World::destroy(person);
    }
    // The number is the length of the list before he joins it, plus one. It can occur twice once
    // somebody has gone, so it is no key.
    person->setName(format("NPC_{0}_{1}", gameRandom.pick(names), activeNPCs.size() + 1));
    activeNPCs.push_back(npc);
    npc->showDebug = showDebug;
    npc->SetTowerEntrance(towerEntrance);
    GiveConfig(*npc);
    WatchFace(*person);
    if (!person->get<Movement::HeightTracker>()) person->add<Movement::HeightTracker>();
    if (enableHeightDisplay && heightDisplayUI) heightDisplayUI->AddBot(person);
}

void NPCManager::GiveConfig(NPCStateMachine& npc) const {
    npcConfigs.empty() ? npc.SetNPCConfig(NPCConfig::Random()) : npc.SetNPCConfig(gameRandom.pick(npcConfigs));
}

void NPCManager::WatchFace(const SceneObject& climber) {
    // A figure that wears no skin is simply not watched.
    if (const Ref<ISkinWearer> skin = climber.getBelow<ISkinWearer>(true))
        skin->OnAvatarChanged.add(this, &Self::KeepDoublesHome);
}

void NPCManager::KeepDoublesHome() {
    const Sprite players =
        MRV_Static::TessarPlayer ? ISkinWearer::FaceOf(MRV_Static::TessarPlayer->object()) : Sprite();
    if (!doublesConfig || !players) return;
    for (const auto& npc : activeNPCs) {
        const bool isDouble = ISkinWearer::FaceOf(npc->object()) == players;
        // Only those whose config does not fit their face go on: a new double gets the config for
        // doubles, and somebody who is no longer one gets an ordinary one again. The rest keep
        // theirs, which a fresh draw would change.
        if (isDouble == (&npc->Config() == doublesConfig.get())) continue;
        isDouble ? npc->SetNPCConfig(doublesConfig) : GiveConfig(*npc);
        if (isDouble && npc->ClimbController()->IsClimbing()) npc->JumpOffLadder();
    }
}

static constexpr float paceAside = 5; // metres a second

// The closer somebody is, the faster he goes out of the way.
static void stepAside(SceneObject& person, vec3 from, float room) {
    const vec3 off = person.position() - from;
    const float length = glm::length(off);
    if (length > room) return;
    // Within a centimetre the offset gives no reliable direction, so a fixed one is taken. Height
    // is dropped after the division, so a difference in height makes the step smaller.
    const vec3 way = length > 0.01f ? off / length * vec3(1, 0, 1) : axisRight;
    // With a room of 0.9 metres, somebody 0.45 away moves at half of 5 metres a second, and at the
    // edge hardly at all.
    person.get<CapsuleMover>()->move(way * (paceAside * (1 - length / room) * gameClock.deltaTime));
}

// On the rungs, beside the player's.
static void stayInPlace(NPCStateMachine& npc) {
    constexpr float pace = 3; // metres a second
    const vec3 right = cross(axisUp, npc.ClimbController()->LadderDirection());
    // Only the sideways part of the way to the ladder's foot counts, so his height is left alone.
    // The clamp lets him cover a short rest exactly instead of swinging past it.
    const float way = dot(npc.TowerEntrance() - npc.object().position(), right), step = pace * gameClock.deltaTime;
    npc.get<CapsuleMover>()->move(right * std::clamp(way, -step, step));
}

// Each pair on the ground comes up twice, once from either side, so both give way. Climbers
// neither step aside for others nor make them do so.
void NPCManager::KeepApart() {
    constexpr float room = 0.9f; // metres
    for (const auto& npc : activeNPCs) {
        if (npc->ClimbController()->IsClimbing()) {
            stayInPlace(*npc);
            CheerAhead(*npc);
            continue;
        }
        LeaveRoomForPlayer(*npc);
        for (const auto& other : activeNPCs)
            if (other != npc && !other->ClimbController()->IsClimbing())
                stepAside(npc->object(), other->object().position(), room);
    }
}

// Whoever leaps off a ladder above its climber would fall right past the eye. Further away on its left there is but
// sky.
static vec3 intoSky(vec3 place) {
    constexpr float above = 25, below = 3, room = 4; // metres
    const Ref<Camera> eye = Camera::main();
    const View view = eye ? eye->view() : View();
    // This left is half ahead and half to the left as the camera looks, laid flat so that nobody
    // is pushed up or down.
    const vec3 off = place - view.hero.middle,
               left = normalized(view.rotation * (axisForward - axisRight) * vec3(1, 0, 1));
    // Pushes only from 3 metres below the climber to 25 above, and only until he is 4 metres out
    // on that side.
    return off.y < above && off.y > -below && dot(off, left) < room ? left : vec3(0);
}

void NPCManager::LeaveRoomForPlayer(NPCStateMachine& npc) {
    const vec3 here = npc.object().position();
    const bool isInAir = !npc.Motor()->IsGrounded();
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    // Only somebody in the air while the player climbs is sent into the sky. All others clear the
    // player's room and the foreground, and both pushes may add up.
    const bool isPastClimber = isInAir && player && player->get<Movement::ClimbController>()->IsClimbing();
    const vec3 way = isPastClimber ? intoSky(here) : outOfPlayersRoom(here, isInAir) + outOfForeground(here);
    if (way != vec3(0)) npc.get<CapsuleMover>()->move(way * (paceAside * gameClock.deltaTime));
}

void NPCManager::CheerAhead(NPCStateMachine& npc) {
    constexpr double pause = 9; // seconds
    const Ref<TessarCharacter> climber = MRV_Static::TessarPlayer;
    const Ref<Antics> antics = npc.get<Antics>();
    if (!climber || !antics) return;
    const bool isAhead = npc.object().position().y > climber->object().position().y;
    // The new value is stored in any case, so only the change from behind to ahead goes on. An
    // overtaking that the next line turns down is therefore used up and not cheered later.
    if (std::exchange(npc.isAhead, isAhead) || !isAhead) return;
    // The pause is shared by all NPCs: after a cheer at second 10, one who overtakes at 15 is
    // silent and one at 19 cheers again. The first is never held back, as lastCheer starts at
    // minus infinity.
    if (gameClock.time - lastCheer < pause || !climber->get<Movement::ClimbController>()->IsActivelyClimbing()) return;
    lastCheer = gameClock.time;
    Impact::play("overtaken", npc.object().position() + axisUp);
    antics->Twirl();
}

} // namespace RiridAzaDuvu::Character::NPC
