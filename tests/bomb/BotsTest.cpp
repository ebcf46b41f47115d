/*
 * Puts bomb-throwing bots into whole scenes and small fields written as text, and checks where
 * they walk, when they throw and what becomes of the ground. Some tests listen to the bots' dig
 * events and compare counts and times after a long run; others question RivalGround, set off
 * explosions or respawn bots by hand. The two StateMachine tests need no world. Their states write
 * entries, exits and fixed ticks into one shared string, which has to be cleared before a machine
 * is made, because making it already enters the first state.
 */
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/bomb/bots/AdvancedBombBrain.h"
#include "game/bomb/bots/BombNPCSpawner.h"
#include "game/bomb/bots/FlyBombState.h"
#include "game/bomb/bots/RivalGround.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/BombCooldown.h"
#include "game/dig/place/GiantThing.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/IDigController.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using namespace BombMode::Character::NPC;
using namespace DiggerMode::Character::Movement;
using BombMode::Character::Movement::BombController;

// The test framework builds a new fixture for every test, so each has its own log, and
// log.errors() at its end speaks of that test alone.
struct BombBotsTest : HubTest {
    Logged log;
};

TEST_F(BombBotsTest, RivalsPlayOnAndHarmNobody) {
    // A fixed seed repeats the same random numbers, so the limits on walking and bombing below are
    // met or missed alike from run to run.
    gameRandom = Random(1);
    Ref<SceneObject> world = World::instantiate(Template::load("scenes/bomb_1"));
    run(0.1);
    struct Rival {
        Ref<SceneObject> object;
        vec3 before;
        double inTheAir = 0; // seconds
        int bombs = 0;
        float walked = 0; // metres
    };
    std::vector<Rival> rivals;
    for (const auto& brain : world->getAllBelow<AdvancedBombBrain>())
        rivals.push_back({&brain->object(), brain->object().position()});
    ASSERT_EQ(rivals.size(), 3);
    int craters = 0;
    for (Rival& rival : rivals) {
        // The handlers keep references into rivals, so the vector has to be complete by now: a
        // later push_back could move its elements and leave them dangling.
        rival.object->get<IDigController>()->OnActualDigPerformed.add([&rival] { rival.bombs++; });
        rival.object->get<IDigController>()->OnDigPerformed.add([&craters](vec3) { craters++; });
    }
    std::vector<std::pair<Ref<SceneObject>, vec3>> pins;
    for (const auto& pin : world->getAllBelow<GiantThing>())
        pins.emplace_back(&pin->object(), pin->object().position());
    Ref<SceneObject> player = World::findByTag("Player");
    const vec3 arrival = player->position();
    constexpr double step = 0.1;
    for (double time = 0; time < 180; time += step) {
        run(step);
        for (Rival& rival : rivals) {
            const vec3 place = rival.object->position();
            // exchange hands back the last place while storing the new one, so each step adds only
            // its own stretch. The factor (1, 0, 1) drops the height: falling into a crater is no
            // walking.
            rival.walked += glm::length((place - std::exchange(rival.before, place)) * vec3(1, 0, 1));
            EXPECT_GT(glm::length((place - arrival) * vec3(1, 0, 1)), 2) << "hides the player";
            const bool stands = rival.object->get<DiggerCharacterMotor>()->IsGrounded();
            // One step on the ground sets the count back to 0, so the limit of 6 is for a single
            // unbroken flight and not for the sum of all jumps.
            rival.inTheAir = stands ? 0 : rival.inTheAir + step;
            EXPECT_LT(rival.inTheAir, 6);
            EXPECT_GT(place.y, -2);
        }
    }
    EXPECT_LT(glm::distance(player->position(), arrival), 0.01f) << "they blew the ground away under him";
    for (const auto& [pin, place] : pins)
        EXPECT_LT(glm::distance(pin->position(), place), 0.02f) << "the first strike is his";
    EXPECT_GT(craters, 20);
    const vec3 cave(15, -116, 15); // at the bottom of the world, where the player ends the race
    // The ground is changed at the cave before anybody is set there.
    World::find<TerrainRuntime>()->modify({.position = cave, .size = 4});
    for (const Rival& rival : rivals) {
        EXPECT_GT(rival.walked, 20);
        EXPECT_GE(rival.bombs, 8);
        rival.object->setPosition(cave);
    }
    player->setPosition(cave);
    run(6); // he lifts the cup first
    for (const Rival& rival : rivals) {
        EXPECT_LT(rival.object->get<IDepthTracker>()->CurrentDepth(), 1);
        // Height counts in this distance too: one still at the cave's -116 would miss the limit of
        // 12 by more than a hundred, so the rivals must have been brought up again.
        EXPECT_LT(glm::distance(rival.object->position(), vec3(4, 0, -15)), 12);
    }
    EXPECT_EQ(log.errors(), "");
}

TEST_F(BombBotsTest, RivalsBlastWhereNobodyIsDisturbed) {
    Ref<SceneObject> world = World::instantiate(Template::load("scenes/bomb_1"));
    run(0.1);
    const auto ground = World::find<RivalGround>();
    const vec3 player = World::findByTag("Player")->position(), free(15, 0, 15);
    constexpr float radius = 2.4f;
    EXPECT_TRUE(ground->MayOpen(free, radius));
    EXPECT_TRUE(ground->MayThrow(free - vec3(4, 0, 0), free, radius));
    // The first place is 4 from the player although the crater's radius is 2.4, so a mere overlap
    // with his feet is not the measure. The last is the free place of above, only 4 deeper, and it
    // is refused for its depth alone.
    const std::pair<vec3, const char*> closed[] = {{player + vec3(4, 0, 0), "under the player"},
                                                   {world->find("Market")->position(), "before the market"},
                                                   {free - axisUp * 4.f, "where he digs"}};
    for (const auto& [place, what] : closed) EXPECT_FALSE(ground->MayOpen(place, radius)) << what;
    // The ends lie 9 to either side of him, so the middle of the throw is his own place.
    EXPECT_FALSE(ground->MayThrow(player + vec3(9, 0, 0), player - vec3(9, 0, 0), radius)) << "over his head";
    EXPECT_FALSE(ground->MayThrow(free, {26, 0, 15}, radius)) << "from the rim it would come back";
}

TEST_F(BombBotsTest, RivalsCratersCloseWhereThePlayerHasNotBlasted) {
    Ref<SceneObject> world = World::instantiate(Template::load("templates/bomb/place"));
    run(0.1);
    auto player = World::findByTag("Player")->get<BombController>();
    auto rival = world->getBelow<AdvancedBombBrain>()->get<BombController>();
    const TerrainField& ground = World::find<TerrainRuntime>()->field();
    // The ground is asked one unit below each centre, where a crater leaves air and a closed one
    // is solid again.
    const vec3 down = axisUp * -1.f, alone(15, 0, 15), together(-15, 0, 15),
               feet = player->object().position() * vec3(1, 0, 1);
    rival->PerformExplosion(alone);
    rival->PerformExplosion(together);
    rival->PerformExplosion(feet);
    // The craters at alone and together are both the rival's. This blast, 4 beside the second, is
    // the player's mark on it, and it decides which of them closes.
    player->PerformExplosion(together + vec3(4, 0, 0));
    EXPECT_FALSE(ground.solid(alone + down));
    EXPECT_TRUE(ground.solid(feet + down)) << "it only flashes there";
    // The rival's brain goes on between the seconds and may walk it off, so it is put back 3.5
    // from the centre each time. The 13 seconds have to outlast the time a crater stays open.
    for (int second = 0; second < 13; second++) {
        rival->object().setPosition(alone + vec3(3.5f, 0.5f, 0)); // those on its rim don't keep it open
        run(1);
    }
    EXPECT_TRUE(ground.solid(alone + down));
    EXPECT_FALSE(ground.solid(together + down));
}

TEST_F(BombBotsTest, GiantThingsLeaveTheWayToTheMarket) {
    Ref<SceneObject> world = World::instantiate(Template::load("scenes/bomb_1"));
    run(0.1);
    const vec3 corner = world->find("Market")->position();
    const auto pins = world->getAllBelow<GiantThing>();
    for (size_t i = 0; i < 4; i++)
        pins[i]->object().setPose(corner + vec3(2 + 2 * i, 2, 7 - 2 * i), fromEuler(90, 40 * float(i), 0));
    run(12);
    for (const Ref<GiantThing>& pin : pins)
        EXPECT_GT(glm::length((pin->object().position() - corner) * vec3(1, 0, 1)), 9.5f);
}

TEST_F(BombBotsTest, BombsComeInBurstsWithARestBetween) {
    Ref<SceneObject> field = World::instantiate(Template::fromText("field", R"(
        /Ground: { layer: Terrain, TerrainRuntime.ground: { depth: 40, hills: 0 }, TerrainCollider: {} }
        /Far: { position: [90, 0, 90], RivalGround: { entrance: /Far, giantThing: /Far } }
        // Whatever they begin with, they stay where they are.
        /Thrower: { extends: bomb/bot, position: [0, 0.5, 0], AdvancedBombBrain.config: {
            throwChance: 1, throwCount: [2, 2], throwCooldown: 1.5
            idleToWanderTime: [99, 99], wanderReachDistance: 99, wanderToIdleTime: [99, 99]
        } }
        /Peaceful: { extends: bomb/bot, position: [9, 0.5, 9], AdvancedBombBrain.config: { throwChance: 1, throwCount: [0, 0] } }
    )"));
    Ref<SceneObject> thrower = field->find("Thrower"), peaceful = field->find("Peaceful");
    std::vector<double> times;
    thrower->get<IDigController>()->OnActualDigPerformed.add([&] { times.push_back(gameClock.time); });
    run(10.5);
    ASSERT_GE(times.size(), 4);
    // Despite its name this is the pause between the two bombs of one burst; the pause between
    // bursts is the 1.5 of throwCooldown.
    const double rest =
        thrower->get<BombMode::Character::Movement::BombControllerCooldownIntegration>()->CurrentThrowDuration();
    constexpr double turning = 0.3; // to where nobody has blasted yet
    // With throwCount [2, 2] bombs 0 and 1 are one burst, 2 and 3 the next, so the gaps go short
    // pause, cooldown, short pause.
    EXPECT_NEAR(times[1] - times[0], rest, turning);
    EXPECT_NEAR(times[2] - times[1], 1.5, turning);
    EXPECT_NEAR(times[3] - times[2], rest, turning);
    // A burst of no bombs must not hold the bot up: it is due to throw, has nothing to throw, and
    // still has to walk on.
    EXPECT_GT(glm::distance(peaceful->position(), vec3(9, 0.5f, 9)), 2);
    EXPECT_EQ(log.errors(), "");
}

// ---- what they are about ----

namespace {
// Shared by all the states below, as the machine makes most of them itself and the tests have no
// other hold on them.
std::string told;
// Notes "+name" on entering, "-name" on leaving and "!" for a fixed tick. A plain Tick leaves no
// mark, so the strings expected below show the changes alone.
struct Told : IState {
    explicit Told(std::string name) : name(std::move(name)) {}
    void OnEnter() override { told += "+" + name; }
    void OnExit() override { told += "-" + name; }
    void Tick(float) override {}
    void FixedTick(float) override { told += "!"; }
    bool CanExit() override { return mayLeave; }
    std::string name;
    bool mayLeave = true;
};
struct Rest : Told {
    Rest() : Told("rest") {}
};
struct Walk : Told {
    Walk() : Told("walk") {}
};
struct Dance : Told {
    Dance() : Told("dance") {}
};
// Throws on entering, after the machine has already set out to change, and its message has to
// reach the log.
struct Broken : Told {
    Broken() : Told("broken") {}
    void OnEnter() override { throw std::runtime_error("no legs"); }
};
// Inherits only the constructor that takes a name, so it has no default one and a machine that is
// given just the type cannot make it.
struct Orphan : Told {
    using Told::Told;
};
} // namespace

TEST(BombMindTest, TurnsAsItIsAskedTo) {
    using Steps = std::function<void(StateMachine&, Rest&)>;
    struct {
        const char* about;
        Steps steps;
        std::string heard; // after two ticks
    } cases[] = {
        {"the first pair wins",
         [](StateMachine& mind, Rest&) {
             mind.AddTransition<Rest, Walk>([] { return true; });
             mind.AddTransition<Rest, Dance>([] { return true; });
         },
         "+rest-rest+walk"},
        {"a pair added again keeps its place, with another condition",
         [](StateMachine& mind, Rest&) {
             mind.AddTransition<Rest, Walk>([] { return true; });
             mind.AddTransition<Rest, Dance>([] { return true; });
             // The pair now has this false condition in place of the true one. Were it merely
             // added as a third, the first would still lead to Walk.
             mind.AddTransition<Rest, Walk>([] { return false; });
         },
         "+rest-rest+dance"},
        {"those from any state come first, and one to the state itself holds all others back",
         [](StateMachine& mind, Rest&) {
             // The condition holds at every tick but leads to where the machine already is.
             // Nothing is left or entered, and neither the pair to Walk nor the waiting Dance gets
             // its turn.
             mind.AddAnyTransition<Rest>([] { return true; });
             mind.AddTransition<Rest, Walk>([] { return true; });
             mind.QueueTransition<Dance>();
         },
         "+rest"},
        {"the last request counts, and is forgotten when it is refused",
         [](StateMachine& mind, Rest& rest) {
             mind.RequestTransition<Dance>();
             rest.mayLeave = false;
             // Dance is refused in this tick. If the request were kept, the next tick, with leave
             // granted, would write "-rest+dance".
             mind.Tick(1);
             rest.mayLeave = true;
             mind.Tick(1);
             mind.RequestTransition<Dance>();
             mind.RequestTransition<Walk>();
         },
         "+rest-rest+walk"},
        {"who waits in line comes one by one",
         [](StateMachine& mind, Rest&) { mind.QueueTransition<Dance>(), mind.QueueTransition<Walk>(); },
         "+rest-rest+dance-dance+walk"},
        {"or never, when the line is cleared",
         [](StateMachine& mind, Rest&) { mind.QueueTransition<Dance>(), mind.ClearQueue(); }, "+rest"},
        {"force needs no consent, and leaves without a goodbye",
         [](StateMachine& mind, Rest& rest) {
             rest.mayLeave = false;
             // Rest is entered a second time with no "-rest" before it, then Dance likewise, and
             // the single "!" comes from Dance, the state then current.
             mind.ForceTransition<Rest>(), mind.ForceTransition<Dance>(), mind.FixedTick(1);
         },
         "+rest+rest+dance!"},
    };
    for (const auto& [about, steps, heard] : cases) {
        told.clear();
        auto rest = std::make_shared<Rest>();
        // A least time of -5 is over from the start, so it can't hold back any of the cases.
        StateMachine mind(rest, -5);
        steps(mind, *rest);
        mind.Tick(1), mind.Tick(1);
        EXPECT_EQ(told, heard) << about;
    }
}

TEST(BombMindTest, StaysForTheLeastTimeAndOutlivesBrokenStates) {
    Logged log;
    told.clear();
    StateMachine mind(std::make_shared<Rest>(), 1);
    mind.AddTransition<Rest, Walk>([] { return true; });
    mind.Tick(0.9f);
    EXPECT_EQ(told, "+rest");
    // 0.9 + 0.2 makes 1.1, past the least time of 1.
    mind.Tick(0.2f);
    EXPECT_EQ(told, "+rest-rest+walk");
    // The 0.1 left over is not carried into the new state.
    EXPECT_EQ(mind.TimeInState(), 0);
    mind.QueueTransition<Orphan>(), mind.QueueTransition<Broken>(), mind.QueueTransition<Dance>();
    // Each tick takes one from the line. Orphan fails here and Walk stays; the next two ticks use
    // up Broken and reach Dance, so a failure does not block those behind it.
    mind.Tick(2);
    EXPECT_EQ(mind.CurrentStateType().ClassName(), "Walk");
    mind.Tick(2), mind.Tick(2);
    EXPECT_EQ(mind.CurrentStateType().ClassName(), "Dance");
    EXPECT_NE(log.errors().find("[StateMachine] Failed to transition to Orphan: "), std::string::npos);
    EXPECT_NE(log.errors().find("[StateMachine] Failed to transition to Broken: no legs"), std::string::npos);
}

TEST_F(BombBotsTest, RivalsCanBeBroughtAnewAndToldWhatToDo) {
    Ref<SceneObject> world = World::instantiate(Template::load("templates/bomb/place"));
    run(0.5);
    Ref<NPCSpawner> rivals = world->getBelow<NPCSpawner>();
    // A copy of the list, kept so that the old bots can still be asked about after the spawner has
    // replaced them.
    const std::vector<Ref<SceneObject>> first = rivals->GetSpawnedNPCs();
    const vec3 place = first[0]->position();
    first[0]->setPosition(place + vec3(5, 0, 0));
    rivals->ResetNPCsToSpawnPoints();
    EXPECT_LT(glm::length((first[0]->position() - place) * vec3(1, 0, 1)), 1);
    // Even a maximum of 0 leaves one bot, as the count below shows.
    rivals->SetMaxNPCs(0);
    rivals->SpawnNPCs();
    run(0.2);
    EXPECT_EQ(rivals->GetNPCCount(), 1);
    // The reference turns empty once its object is gone, which tells a new bot from one that was
    // only moved.
    EXPECT_FALSE(first[0]);

    Ref<AdvancedBombBrain> brain = rivals->GetSpawnedNPCs()[0]->get<AdvancedBombBrain>();
    vec3 target;
    brain->ForceWanderState();
    EXPECT_EQ(brain->GetCurrentStateName(), "WanderBombState");
    EXPECT_TRUE(brain->TryGetWanderTarget(target));
    brain->ForceIdleState();
    EXPECT_EQ(brain->GetCurrentStateName(), "IdleBombState");

    // Made by hand from the brain's context and never given to its machine, so it can be ticked
    // alone while the brain stays idle. It holds on at 1.5 seconds and lets go by 2.5.
    FlyBombState flies(*brain->Context());
    EXPECT_TRUE(flies.GetCommand().WantFly);
    flies.Tick(1.5f);
    EXPECT_FALSE(flies.CanExit());
    flies.Tick(1);
    EXPECT_TRUE(flies.CanExit());
    // The brain is still idle, and only wandering gives it a target.
    EXPECT_FALSE(brain->TryGetWanderTarget(target));
    rivals->ClearAllNPCs();
    run(0.1);
    EXPECT_FALSE(rivals->HasNPCs());
    EXPECT_EQ(log.errors(), "");
}

// Without a RivalGround they blow up what they like, and each place that is there has its bot.
TEST_F(BombBotsTest, RivalsPlayOnAnyGround) {
    Ref<SceneObject> yard = World::instantiate(Template::fromText("yard", R"(
        /Ground: { layer: Terrain, TerrainCollider: {}, TerrainRuntime.ground: { depth: 60, hills: 0 } }
        /One.position: [5, 0.5, 5]
        /Three.position: [-5, 0.5, -8]
        BombMode.Character.NPC.NPCSpawner: {
            npcPrototype: templates/bomb/bot, npcConfigs: [config/bomb/bots/bold], spawnPoints: [/One, null, /Three]
        }
    )"));
    int craters = 0;
    run(0.1);
    for (const Ref<SceneObject>& rival : yard->getBelow<NPCSpawner>()->GetSpawnedNPCs())
        rival->get<IDigController>()->OnDigPerformed.add([&craters](vec3) { craters++; });
    // The bot is numbered by its point's place in the list, so /Three keeps number 3 although the
    // entry before it is null.
    EXPECT_TRUE(yard->find("yard_NPCs/NPC_Bomb_3"));
    run(20);
    EXPECT_GT(craters, 2);
    EXPECT_EQ(log.errors(), "");
}
