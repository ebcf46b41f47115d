/*
 * Lets the people of the tower live for up to two minutes of game time and checks that they climb,
 * cheer, talk and give way without hanging in the air or standing inside each other. A scene is
 * built first, and lives is filled after a short run(), when the manager has its people. watch()
 * then steps frame by frame, and look() adds to the record of each person, which the tests judge
 * at the end.
 */
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/tower/bots/NPCManager.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/outfit/TowerSkins.h"
#include "game/tower/worlds/MRV_Static.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"
#include "tests/tower/LadderYard.h"

using namespace RiridAzaDuvu::Character::NPC;

namespace {

struct Life {
    Ref<NPCStateMachine> npc;
    int climbs = 0;
    bool cheered = false, cameDown = false;
    float longestFloat = 0; // seconds in the air without a fall
    float longestCrowd = 0; // seconds inside somebody else on the ground

    // The stretches that are going on now, with the height and state last seen; look() compares
    // each frame with them.
    float floating = 0, crowded = 0, lastHeight = 0;
    NPCStateType state = NPCStateType::Idle;
};

// People before a ladder of 60 m that leads onto a roof.
struct PeopleTest : HubTest {
    void begin(const std::string& manager) {
        // A fixed seed makes the run repeatable. The manager text ends up inside the braces of
        // NPCManager, so it has to consist of fields of that component.
        gameRandom = Random(5);
        World::instantiate(Template::fromText("yard", ladderYard + R"(
            /Player: { extends: tower/climber, position: [0, 0, -4] }
            /Left.position: [-2, 0, 9.8]
            /Right.position: [2, 0, 9.8]
            /Entrance.position: [0, 0, 11.8]
            /People.NPCManager: { npcTemplate: templates/tower/bot, towerEntrance: /Entrance, spawnPoints: [/Left, /Right], spawnRadius: 2, )" +
                                                          manager + " }"));
        run(0.1);
        for (const auto& npc : World::find<NPCManager>()->GetActiveNPCs()) lives.push_back({npc});
    }
    void watch(float seconds) {
        // The steps are the frames of 1/60 s that look() counts with: 120 seconds are 7200 of
        // them.
        for (int frame = 0; frame < int(seconds * 60); frame++) {
            run(1 / 60.0);
            for (Life& life : lives) look(life);
        }
    }
    void look(Life& life) {
        // Adds a frame while the state goes on and starts at 0 when it breaks off, so longest
        // keeps the longest unbroken stretch and not a sum.
        const auto count = [](float& seconds, float& longest, bool goesOn) {
            seconds = goesOn ? seconds + 1 / 60.f : 0;
            longest = std::max(longest, seconds);
        };
        const vec3 place = life.npc->object().position();
        const NPCStateType now = life.npc->CurrentStateType();
        // exchange stores the new state and gives back the old one, so a climb counts once when it
        // begins and not in each of its frames.
        if (std::exchange(life.state, now) != now) {
            life.climbs += now == NPCStateType::Climb;
            life.cheered |= now == NPCStateType::Celebrate;
        }
        life.cameDown |= life.cheered && place.y < 1;
        const bool isClimbing = life.npc->ClimbController()->IsClimbing();
        // A change of height by more than 0.0001 between two frames counts as falling, even
        // upwards. Floating is what remains: neither climbing nor grounded, and yet at the same
        // height.
        const bool falls = std::abs(std::exchange(life.lastHeight, place.y) - place.y) > 1e-4f;
        count(life.floating, life.longestFloat, !isClimbing && !life.npc->Motor()->IsGrounded() && !falls);
        count(life.crowded, life.longestCrowd,
              life.npc->Motor()->IsGrounded() && std::ranges::any_of(lives, [&](const Life& other) {
                  return other.npc != life.npc && distance(other.npc->object().position(), place) < 0.4f;
              }));
    }
    std::vector<Life> lives;
};

} // namespace

TEST_F(PeopleTest, PeopleClimbAndJumpWithoutEnd) {
    begin("npcConfigs: [config/tower/bots/hopper, config/tower/bots/racer, config/tower/bots/dreamer]");
    ASSERT_EQ(lives.size(), 10u);
    watch(120);
    int others = 0;
    for (const Life& life : lives) {
        // Those who always climb have to do so twice each within 120 s; of the rest, one climb
        // among them all is enough.
        if (life.npc->Config().AlwaysClimb())
            EXPECT_GE(life.climbs, 2) << life.npc->object().name();
        else
            others += life.climbs;
        EXPECT_LE(life.longestFloat, 0.1f) << life.npc->object().name();
        EXPECT_LE(life.longestCrowd, 0.6f) << life.npc->object().name();
    }
    EXPECT_GE(others, 1);
}

TEST_F(PeopleTest, PeopleLiveWhereThereIsNoTower) {
    Logged log;
    World::instantiate(Template::fromText("meadow", R"(
        /Ground: { layer: Ground, BoxCollider: { center: [0, -1, 0], size: [80, 2, 80] } }
        /People.NPCManager.npcTemplate: templates/tower/bot
    )"));
    run(0.1);
    for (const auto& npc : World::find<NPCManager>()->GetActiveNPCs()) lives.push_back({npc});
    ASSERT_EQ(lives.size(), 10u);
    watch(20);
    for (const Life& life : lives) {
        EXPECT_NEAR(life.npc->object().position().y, 0, 0.1f);
        EXPECT_NE(life.npc->WanderTarget, vec3(0)) << "he went for a walk";
    }
    EXPECT_EQ(log.errors(), "");
}

TEST_F(PeopleTest, WhoIsSpokenToStopsForAMoment) {
    begin("npcConfigs: [config/tower/bots/dreamer]");
    watch(1);
    auto calm = std::ranges::find_if(lives, [](const Life& life) { return life.npc->CanInteract(); });
    ASSERT_NE(calm, lives.end());
    NPCStateMachine& npc = *calm->npc;
    // The player is put one metre from him, and E is held for a single frame.
    MRV_Static::TessarPlayer->object().setPosition(npc.object().position() + vec3(0, 0, -1));
    Input::feedKey(Key::E, true);
    run(1 / 60.0);
    Input::feedKey(Key::E, false);
    const auto talks = [](const Life& life) { return life.npc->CurrentStateType() == NPCStateType::Talk; };
    EXPECT_EQ(std::ranges::count_if(lives, talks), 1);
    run(2.1);
    EXPECT_EQ(std::ranges::count_if(lives, talks), 0);
}

TEST_F(PeopleTest, WhoGetsToTheRoofCheersAndComesDownAgain) {
    begin("npcConfigs: [config/tower/bots/summiteer]");
    watch(120);
    EXPECT_GE(std::ranges::count_if(lives, &Life::cameDown), 1);
    for (const Life& life : lives) EXPECT_LE(life.longestFloat, 0.1f) << life.npc->object().name();
}

TEST_F(PeopleTest, WhoLooksLikeThePlayerLeavesTheLadderToHim) {
    begin("npcConfigs: [config/tower/bots/hopper], doublesConfig: config/tower/bots/stroller");
    NPCStateMachine& climber = *lives[1].npc;
    ASSERT_TRUE(climber.ClimbController()->IsClimbing());
    StaticBus<RiridAzaDuvu::Event_CharacterSkin_Updated>::Post(
        {Factory_MRV_CharacterSkin::GetCurrent(), climber.get<TessarCharacter>()});
    for (int second = 0; second < 60; second++) {
        run(1);
        // He has some time to come down: the check begins with second 5, which is after six calls
        // of run(1), and from then on he must be found on the ground.
        EXPECT_TRUE(second < 5 || climber.object().position().y < 1) << second;
    }
}
