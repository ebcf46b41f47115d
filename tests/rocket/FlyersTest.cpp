/*
 * Plays the rocket scene itself: the fixture loads scenes/rocket_1 on top of what HubTest sets up,
 * and each test pushes it with calls, gauge values or StaticBus events, lets time pass with run()
 * and reads the outcome back. The player is reached through ZTL_Static, while bot holds a
 * character that isn't the player. The run lengths are part of the checks, since spawning, flights
 * and moves between spaces take their time.
 */
#include "engine/base/Ref.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "game/hub/moments/Moment.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/flight/ZTL_Rocket.h"
#include "game/rocket/flight/ZTL_RocketSpawner.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/flight/ZTL_Space_Manager.h"
#include "game/rocket/spaces/ZTL_Static.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using Game::Data_ZTL;
using State = ZTL_Character_State;

namespace {
struct RocketFlyers : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        World::instantiate(Template::load("scenes/rocket_1"));
        run(0.2);
        // If several characters aren't the player, the last one found stays in bot.
        for (const Ref<ZTL_Character>& one : World::findAll<ZTL_Character>())
            if (!one->IsPlayer()) bot = one;
    }
    ZTL_Character& player() { return *ZTL_Static::Player->Character(); }
    // Counts the direct children of the spawner's object, so a rocket is off the field only once
    // it has left that object.
    static int rocketsOn(const CachedComponent& field) { return field.object().childCount(); }

    Ref<ZTL_Character> bot;
    Logged log;
};
} // namespace

TEST_F(RocketFlyers, FieldsFillAndWhatIsTakenGrowsBack) {
    const ZTL_RocketSpawner& field = *ZTL_Static::GetSpaceStart()->RocketSpawner();
    const ZTL_RocketSpawner_Box& vip = *ZTL_Static::GetSpaceStart()->RocketVIPSpawner();
    EXPECT_EQ(rocketsOn(field), 40);
    EXPECT_EQ(rocketsOn(vip), 60);
    run(6);
    EXPECT_EQ(rocketsOn(field), 95);
    // A set keeps equal pairs once, so 95 entries prove 95 different spots. Only x and z count:
    // two rockets above one another would be one entry.
    std::set<std::pair<float, float>> places;
    for (int i = 0; i < 95; i++) {
        const vec3 place = field.object().child(i)->localPosition();
        places.emplace(place.x, place.z);
    }
    EXPECT_EQ(places.size(), 95u) << "none lies in another";
    for (int i = 0; i < 5; i++) World::destroy(field.object().child(i));
    for (int i = 0; i < 5; i++) World::destroy(vip.object().child(i));
    // Half a second brings all five back to the field but only two of five to the VIP area: 60 - 5
    // + 2 = 57.
    run(0.5);
    EXPECT_EQ(rocketsOn(field), 95);
    EXPECT_EQ(rocketsOn(vip), 57);
}

TEST_F(RocketFlyers, ManyInARowLiftTheFieldAndStillCount) {
    const ZTL_RocketSpawner& field = *ZTL_Static::GetSpaceStart()->RocketSpawner();
    run(1);
    const Ref<SceneObject> body = field.object().child(0)->find("Body");
    const SceneObject& eye = Camera::main()->object();
    // Multiplying by (1, 0, 1) drops the height: ahead is level and of length one, below is the
    // point at height 0 under the camera.
    const vec3 flat(1, 0, 1), ahead = normalized(eye.forward() * flat), below = eye.position() * flat;
    field.object().child(0)->setPosition(below + 20.f * ahead); // behind him, as far as he may run on meanwhile
    StaticBus<Event_ZTL_Rocket_Row>::Post({below + 3.f * ahead});
    run(1.1);
    EXPECT_GT(body->localPosition().y, 1);
    const double before = player().Rocket().value();
    // The trigger handler is called directly, so the rocket counts as taken though it lies far
    // from the player.
    field.object().child(0)->get<ZTL_Rocket>()->OnTriggerEnterFunc(player());
    const Ref<SceneObject> other = field.object().child(1)->find("Body");
    run(3);
    EXPECT_GT(player().Rocket().value(), before);
    EXPECT_FALSE(body);
    EXPECT_EQ(other->localPosition(), vec3(0));
}

TEST_F(RocketFlyers, NewsOfNobodyAreThePlayers) {
    StaticBus<Event_ZTL_Airport_CharacterSpeedUp>::Post();
    EXPECT_EQ(player().State(), State::Default); // but not these
    // The event names no character, and the player alone answers it: bot stays on the ground.
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Post();
    EXPECT_EQ(player().State(), State::TakeOff);
    EXPECT_FALSE(bot->IsTakenOff());
    StaticBus<Event_ZTL_Rocket_VIPArea_Expired>::Post();
    EXPECT_EQ(player().State(), State::TakeOff); // whoever flies lands first
    StaticBus<Event_ZTL_Character_Respawn>::Post();
    EXPECT_EQ(player().State(), State::Default);
    // The controller keeps a state of its own, which has to come back together with the
    // character's.
    EXPECT_EQ(player().Controller()->StateCurrent(), ZTL_CharacterKC::State::Default);
}

TEST_F(RocketFlyers, WhoseRocketsGoOutDropsAndLands) {
    bot->Rocket().setValue(1000);
    bot->TakeOff();
    run(1);
    const float height = bot->object().position().y;
    EXPECT_GT(height, 40);
    bot->CancelFall(); // he doesn't fall yet
    run(0.1);
    EXPECT_GT(bot->object().position().y, height);
    bot->CancelFly();
    run(0.2);
    EXPECT_LT(bot->SpeedY(), 0);
    // Looks every 0.1 seconds, for 20 seconds at most, and stops at the step where the landing
    // shows, so that the check below finds that state still on.
    for (int i = 0; i < 200 && bot->State() != State::FlyLanding; i++) run(0.1);
    EXPECT_EQ(bot->State(), State::FlyLanding);
}

TEST_F(RocketFlyers, AFullGaugeIsSuperModeAndThenEmpty) {
    startVirtualClock(DateTime::of(2026, 5, 4));
    const ZTL_Rocket& rocket = *ZTL_Static::GetSpaceStart()->RocketSpawner()->object().getBelow<ZTL_Rocket>();
    CValue<float>& gauge = Data_ZTL::SuperModeProgress();
    const float usual = player().Controller()->StableMoveSpeedMax();
    // Half a percent is missing, so the first pickup fills the gauge and starts the faster mode.
    // The second finds it full and must neither raise it above 100 nor end the mode.
    gauge.setValue(99.5f);
    for (int i = 0; i < 2; i++) {
        Data_ZTL::PickupRocket(rocket);
        EXPECT_EQ(gauge.value(), 100);
        EXPECT_GT(player().Controller()->StableMoveSpeedMax(), usual);
    }
    run(1); // what shows the gauge has come
    // The mode goes by the wall clock: these 31 seconds end it although hardly more than one
    // second has been run.
    moveWallClock(31);
    run(0.1);
    EXPECT_EQ(gauge.value(), 0);
    EXPECT_EQ(player().Controller()->StableMoveSpeedMax(), usual);
    gauge.setValue(100); // it ended while the game was closed
    // A full gauge without a running mode starts again from empty, so this pickup leaves its own
    // percentage and not 100.
    Data_ZTL::PickupRocket(rocket);
    EXPECT_EQ(gauge.value(), rocket.BoostPercent());
}

TEST_F(RocketFlyers, OneSpaceIsThereAtATime) {
    EXPECT_EQ(ZTL_Static::Spaces.size(), 4u);
    for (const int ID : {1, 3, 4}) {
        ZTL_Space_Manager::WarpToSpace(Factory_ZTL_Space::Get(ID));
        run(3);
        EXPECT_EQ(Data_ZTL::Space().value(), ID);
        for (const Ref<ZTL_Space>& space : ZTL_Static::Spaces)
            EXPECT_EQ(space->object().active(), space->Config()->ID() == ID);
    }
    EXPECT_EQ(Data_ZTL::BestSpace().value(), 1); // only a choice in the window raises it
    EXPECT_EQ(ZTL_Static::GetSpaceNext(), ZTL_Static::GetSpaceStart());
    // An ID that no space has leads to the start space.
    EXPECT_EQ(ZTL_Static::GetSpace(99), ZTL_Static::GetSpaceStart());
}

TEST_F(RocketFlyers, AVelocityIsForOneStep) {
    ZTL_CharacterKC& controller = *player().Controller();
    player().SetPosition({0, 100, 0});
    controller.DisableGravityAndForceUnground();
    controller.SetVelocity({0, 3, 0});
    run(0.5);
    EXPECT_NEAR(player().SpeedY(), 3, 0.01); // nothing pulls
    // Going from 3 to below -8 in half a second takes a pull of more than 22 a second, each
    // second.
    controller.EnableGravity();
    run(0.5);
    EXPECT_LT(player().SpeedY(), -8);
    controller.EnableGravityWithResetVelocity();
    run(0.04); // one step at least
    EXPECT_NEAR(player().SpeedY(), 0, 1.1);
}

TEST_F(RocketFlyers, EachRecordIsAMoment) {
    for (const auto [rockets, isMoment] : {std::pair(500.0, false), std::pair(1400.0, true)}) { // 0.8K and 2.1K high
        // Set anew in each round, so that both flights are measured against the same record: 0.8K
        // stays below 1500, 2.1K beats it.
        Data_ZTL::BestHight().setValue(1500);
        Data_ZTL::Rocket().setValue(rockets);
        StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Post();
        for (int i = 0; i < 300 && player().State() != State::FlyLanding; i++) run(0.1);
        EXPECT_EQ(Moment::isOn(), isMoment) << rockets;
        // Brings the player down again, so that the next round takes off from the ground.
        StaticBus<Event_ZTL_Character_Respawn>::Post();
    }
}
