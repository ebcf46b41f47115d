// The player throws bombs on a field with a deep shaft and a high wall.
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/camera/OrbitRig.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/bomb/player/AutoBombController.h"
#include "game/bomb/player/BombBody.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/BombCooldown.h"
#include "game/bomb/player/BombEffect.h"
#include "game/bomb/player/BombModelController.h"
#include "game/bomb/player/BombUIManager.h"
#include "game/bomb/player/ThrownBomb.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/input/DigClickHandler.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/wallet/DataCurrency.h"
#include "tests/Logged.h"
#include "tests/dig/PlainWorld.h"
#include "tests/hub/HubTest.h"

using namespace BombMode::Bomb;
using BombMode::Character::Management::AutoBombController;
using BombMode::Character::Movement::BombController;
using BombMode::Character::Movement::BombControllerCooldownIntegration;
using DiggerMode::Character::Management::ReturnToSurfaceController;
using DiggerMode::Character::Movement::IDigController;

// Each test starts on a plain yard with the bomber at its middle. Those that need the real scene
// call enterMeadow() first, which replaces the yard and everything looked up in it.
struct BomberTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        enterPlainWorld();
        enter(Template::fromText("yard", R"(
            /Ground: {
                layer: Terrain, TerrainCollider: {}
                TerrainRuntime.ground: { depth: 60, hills: 0, layers: [{ ground: Topsoil, thickness: 5 }, { ground: Clay }], showsLayers: true }
            }
            /Bomber: { extends: bomb/bomber, position: [0, 0.5, 0] }
            /Rim: { extends: bomb/rim }
            /Screen: { Canvas: {}, /Controls: { extends: bomb/controls } }
        )"));
        // Only the thrower of this first yard is counted. After enterMeadow() there is another
        // one, and craters stays as it was.
        thrower->OnDigPerformed.add([this](vec3) { craters++; });
    }
    void enter(const Ref<Template>& place) {
        // The old place gets a tenth of a second to go before the next is built. On the first call
        // yard is null and there is nothing to destroy.
        if (yard) World::destroy(yard), run(0.1);
        yard = World::instantiate(place);
        bomber = yard->find("Bomber");
        thrower = bomber->get<BombController>();
        ground = yard->getBelow<TerrainRuntime>();
        run(0.5);
    }
    void enterMeadow() { enter(Template::load("scenes/bomb_1")); }
    double coins() { return Game::DataCurrency::Get(CurrencyType::Coin).value(); }
    // The bomb of the current thrower that is found first, or null when he has none. Tests that
    // use the result at once must ask while a bomb is still on its fuse.
    Ref<ThrownBomb> thrown() {
        for (const Ref<ThrownBomb>& bomb : World::findAll<ThrownBomb>())
            if (bomb->IsOf(*thrower)) return bomb;
        return nullptr;
    }

    Ref<SceneObject> yard, bomber;
    Ref<BombController> thrower;
    Ref<TerrainRuntime> ground;
    int craters = 0;
    Logged log;
};

// 100 rounds of 5 throws. Each burst has to change the field, and at most 500 / 200 = 2 bombs may
// lie farther than 0.8 m from the ground.
TEST_F(BomberTest, NearlyEveryThrowOpensTheGroundWhereTheBombLies) {
    Random random(3);
    constexpr int rounds = 100, each = 5;
    int missed = 0;
    for (int round = 0; round < rounds; round++) {
        // Every fifth round starts on whole ground with a new shaft, so the craters of no more
        // than 25 throws pile up.
        if (round % 5 == 0) {
            ground->modify({.action = TerrainAction::Reset, .size = 100});
            for (float deep = 0; deep < 30; deep += 2) ground->modify({.position = {-10, -deep, -10}, .size = 2});
        }
        for (int i = 0; i < each; i++) {
            // Of the five throws, those with i = 0 and 3 start in the shaft, the others anywhere
            // on the field.
            const bool inShaft = i % 3 == 0;
            const vec2 place = inShaft ? vec2(-10, -10) : vec2(random.range(-13.f, 13.f), random.range(-13.f, 13.f));
            // From here he is lowered in steps of 0.25 m until there is ground half a metre below
            // him. The limit of -50 ends the search where there is none.
            float height = inShaft ? -random.range(2.f, 25.f) : 12;
            while (height > -50 && !ground->field().solid({place.x, height - 0.5f, place.y})) height -= 0.25f;
            bomber->setPosition({place.x, height + 0.3f, place.y});
            bomber->setRotation(fromEuler(0, random.range(0.f, 360.f), 0));
            thrower->ExecuteBombThrow();
        }
        // Just short of the burst: all five must still have time left, and they lie about where
        // they would go off by themselves.
        run(1.98);
        std::vector<Ref<ThrownBomb>> bombs = World::findAll<ThrownBomb>();
        std::erase_if(bombs, [](const auto& bomb) { return bomb->GetRemainingTime() <= 0; });
        EXPECT_EQ(bombs.size(), size_t(each));
        constexpr float near = 0.8f; // metres; one in five hundred still rolls over a rim when it bursts
        // All distances are taken before the first burst, since a crater would take the ground
        // from under the neighbours.
        for (const Ref<ThrownBomb>& bomb : bombs)
            missed += ground->field().freeDistance(bomb->object().position()) > near;
        for (const Ref<ThrownBomb>& bomb : bombs) {
            // Taken anew for each bomb, because the one before has already changed the field.
            const uint64_t before = ground->field().hash();
            bomb->Explode();
            EXPECT_NE(ground->field().hash(), before);
        }
    }
    EXPECT_LE(missed, rounds * each / 200);
    EXPECT_EQ(log.errors(), "");
}

// Two minutes of automatic throwing. 85 throws in 120 s allow about 1.4 s for each.
TEST_F(BomberTest, WhoOnlyThrowsIsPaidEachTimeAndComesToTheBottom) {
    enterMeadow();
    int thrown = 0, paid = 0, returns = 0;
    // This event counts the throws and the next one the bursts that opened the ground; at the end
    // both must be equal.
    bomber->get<IDigController>()->OnActualDigPerformed.add([&] { thrown++; });
    bomber->get<IDigController>()->OnDigPerformed.add([&](vec3) { paid++; });
    // Coming up switches the automatic throwing off, so it is switched on again here; otherwise
    // the first return would end the test's throws.
    bomber->get<ReturnToSurfaceController>()->OnReturnedToSurface.add([&] {
        returns++;
        EXPECT_GT(bomber->position().y, 0);
        EXPECT_FALSE(bomber->get<AutoBombController>()->IsAutoBombEnabled());
        bomber->get<AutoBombController>()->EnableAutoBomb();
    });
    Asset::load<BombConfig>("config/bomb/bombs/bomb_8")->Receive(); // the fastest
    bomber->get<AutoBombController>()->EnableAutoBomb();
    run(120);
    bomber->get<AutoBombController>()->DisableAutoBomb();
    // Lets the last bomb burst, or a throw would still be without its pay.
    run(2.1);
    EXPECT_GE(thrown, 85);
    EXPECT_EQ(paid, thrown);
    EXPECT_GE(returns, 2); // also from where he comes up
    EXPECT_EQ(log.errors(), "");
}

TEST_F(BomberTest, ABombThatFliesPastTheEyeIsInThePictureBeforeItBursts) {
    enterMeadow();
    yard->getBelow<OrbitRig>()->setHorizontal(230); // out of the field, where he throws all the same
    yard->getBelow<DigClickHandler>()->Tap();
    run(1.8);
    const View view = Camera::main()->view();
    const vec3 bomb = view.toScreen(thrown()->object().position());
    EXPECT_GT(bomb.z, 0);
    // Both coordinates must keep a tenth of the picture from its edges: in one 1000 pixels wide, x
    // lies between 100 and 900.
    EXPECT_GT(std::min(bomb.x / view.pixels.x, bomb.y / view.pixels.y), 0.1f);
    EXPECT_LT(std::max(bomb.x / view.pixels.x, bomb.y / view.pixels.y), 0.9f);
}

TEST_F(BomberTest, WhoThrowsIsNotTurnedToAStallThatHeCanPay) {
    enterMeadow();
    Ref<OrbitRig> eye = yard->getBelow<OrbitRig>();
    yard->getBelow<DigClickHandler>()->Tap();
    run(6); // and is celebrated for his strike
    const float before = eye->horizontal();
    // The throw comes before the arrow, so he is busy with a bomb when the stall asks for the eye.
    yard->getBelow<DigClickHandler>()->Tap();
    Tutorial_Arrow_Manager::PointTo({.Start = bomber, .End = yard->find("Market")});
    run(4);
    // The shortest way round is measured: from 359 to 2 degrees it is 3, not 357.
    EXPECT_LT(std::abs(shortestAngle(eye->horizontal(), before)), 10);
}

TEST_F(BomberTest, NobodyThrowsWhileHisCupIsLifted) {
    enterMeadow();
    // Tries a throw and tells whether a bomb of his is there afterwards. This only works while
    // none is left from before, which holds for both calls.
    const auto throws = [&] {
        thrower->ExecuteBombThrow();
        return bool(thrown());
    };
    bomber->get<ReturnToSurfaceController>()->ReturnToSurface();
    run(0.5);
    Moment::play("first_cup");
    run(0.5);
    EXPECT_FALSE(throws());
    // Long enough for the moment to end; then the same call must succeed.
    run(5);
    EXPECT_FALSE(Moment::isOn());
    EXPECT_TRUE(throws());
}

// 3600 frames are 60 s, with a tap every tenth of a second. At one throw a second that makes at
// most 60, and the taps between must neither add a throw nor restart the movement.
TEST_F(BomberTest, ThrowsAtThePaceOfItsBombAndShowsEachThrowOnce) {
    bomber->get<BombControllerCooldownIntegration>()->SetThrowDuration(1);
    auto body = bomber->getBelow<Animator>();
    int throws = 0, shown = 0;
    thrower->OnActualDigPerformed.add([&] { throws++; });
    bool wasThrowing = false;
    for (int frame = 0; frame < 3600; frame++) {
        if (frame % 6 == 0) yard->getBelow<DigClickHandler>()->Tap();
        run(1 / 60.0);
        const bool isThrowing = body->isState("Throw", 1);
        // Counts only the frame in which the state begins. Two throws that ran into each other
        // without leaving it would count as one and fail the comparison below.
        shown += isThrowing && !wasThrowing;
        wasThrowing = isThrowing;
    }
    EXPECT_GE(throws, 50);
    EXPECT_LE(throws, 60);
    EXPECT_EQ(shown, throws);
}

TEST_F(BomberTest, BombsStayInTheFieldAndFlyIntoItFreely) {
    // The box spans x from 24 to 56 and its top is at height 0, so it is solid lawn right beyond
    // the field's edge.
    World::instantiate(Template::fromText(
        "lawn", "layer: Ground, position: [0, -1, 0], BoxCollider: { center: [40, 0, 0], size: [32, 2, 48] }"));
    // Two throws from inside towards an edge, then one from the lawn at x = 27 back into the
    // field. All three bombs must come to lie within 24 m of the middle.
    for (const auto& [from, heading] :
         {std::pair(vec3(21, 0.5f, 3), 90), std::pair(vec3(20, 0.5f, 22), 20), std::pair(vec3(27, 0.5f, 0), 270)}) {
        bomber->setPosition(from);
        bomber->setRotation(fromEuler(0, float(heading), 0));
        thrower->ExecuteBombThrow();
        run(1.9);
        const vec3 place = thrown()->object().position();
        EXPECT_LT(std::max(std::abs(place.x), std::abs(place.z)), 24) << place.x << ", " << place.y << ", " << place.z;
        // The bomb bursts in this time, so that thrown() finds the new one in the next round.
        run(0.3);
    }
}

TEST_F(BomberTest, BlastsBowlPinsOverUntilTheGroundIsRenewed) {
    Ref<SceneObject> pin = World::instantiate(Template::load("templates/bomb/pin"), vec3(8, 1.9f, 8), noRotation);
    // The height of the pin's own up axis: 1 when it stands, 0 when it lies flat, 0.5 at a tilt of
    // 60 degrees.
    const auto upright = [&] { return (pin->rotation() * axisUp).y; };
    run(1);
    EXPECT_GT(upright(), 0.99f);
    thrower->PerformExplosion({6, 0, 6});
    run(4);
    EXPECT_LT(upright(), 0.5f);
    // Renewing the ground must also set the pin up again, at its old place.
    ground->modify({.action = TerrainAction::Reset, .size = 100});
    run(1);
    EXPECT_GT(upright(), 0.99f);
    EXPECT_LT(glm::distance(pin->position(), vec3(8, 1.9f, 8)), 0.1f);

    // Now the blast is 3 m on the inner side of the pin and drives it towards the edge at x = 24.
    pin->setPosition({19, 1.9f, 8});
    thrower->PerformExplosion({16, 0, 8});
    run(4);
    EXPECT_LT(pin->position().x, 24) << "it left the field";
}

TEST_F(BomberTest, LeapsAfterBombsThatBurstFarBelow) {
    // Bursts at a place without a bomb and returns how deep he is 1.5 s later; a negative value
    // means he is still up on the lawn. The calls build on each other: the third starts in the
    // hole that the second brought him into.
    const auto depthAfter = [&](vec3 blast) {
        thrower->PerformDig(blast, -axisUp);
        run(1.5);
        return -bomber->position().y;
    };
    EXPECT_LT(depthAfter({4, -1, 0}), 0) << "a crater beside him";
    EXPECT_GT(depthAfter({4, -4, 0}), 4);
    EXPECT_GT(depthAfter({0, -8, 0}), 8) << "in a hole nothing else is left to do";
    bomber->get<ReturnToSurfaceController>()->ReturnToSurface();
    run(0.5);
    // The same blast that drew him down before must leave him on the lawn half a second after his
    // return.
    EXPECT_LT(depthAfter({4, -4, 0}), 0) << "he has just come up";
}

TEST_F(BomberTest, LeapsIntoADeepHoleAsHisBombFallsThere) {
    for (float depth = 0; depth < 26; depth += 2) ground->modify({.position = {6, -depth, 0}, .size = 3});
    bomber->setRotation(lookRotation(axisRight));
    run(0.5);
    thrower->ExecuteBombThrow();
    // Stops within a tenth of a second of the burst, or after 4 s. His place is thus read at the
    // moment of the crater, when he must already have left the spot.
    for (int i = 0; i < 40 && craters == 0; i++) run(0.1);
    EXPECT_GT(bomber->position().x, 0.5f) << "he waited on the lawn until it had burst";
    run(2);
    EXPECT_GT(-bomber->position().y, 15);
}

// The hole begins 3 m in front of him, within reach of an ordinary throw. The second throw of the
// same kind shows this by falling in.
TEST_F(BomberTest, TheFirstOfANewKindOrTripBurstsOnTheLawnBesideADeepHole) {
    for (float depth = 0; depth < 26; depth += 2) ground->modify({.position = {6, -depth, 0}, .size = 3});
    const auto staysOnLawn = [&] {
        // He may have leapt after the last bomb, so each try puts him back on the same spot.
        bomber->setPosition({0, 0.5f, 0});
        bomber->setRotation(lookRotation(axisRight));
        thrower->ExecuteBombThrow();
        run(1.7);
        const float height = thrown()->object().position().y;
        // The height is read before the burst; this wait then clears the bomb away for the next
        // try.
        run(0.5);
        return height > -1;
    };
    Asset::load<BombConfig>("config/bomb/bombs/bomb_2")->Receive();
    run(0.5);
    EXPECT_TRUE(staysOnLawn());
    EXPECT_FALSE(staysOnLawn());
    bomber->get<ReturnToSurfaceController>()->ReturnToSurface();
    run(0.5);
    EXPECT_TRUE(staysOnLawn());
}

// He starts at x = 1.4 in a hole around x = 0. Each blast goes off in the middle, just below his
// feet, and must throw him across: to the left, to the right and to the left again.
TEST_F(BomberTest, BlastsFlingHimToTheOtherSideOfHisHole) {
    ground->modify({.position = {0, -8, 0}, .size = 3});
    bomber->setPosition({1.4f, -10.1f, 0});
    run(0.5);
    for (float side : {-1.f, 1.f, -1.f}) {
        thrower->PerformDig({0, bomber->position().y - 0.6f, 0}, -axisUp);
        run(1.5);
        // Multiplied by the side, one check serves both directions: x = -0.8 with side -1 gives
        // 0.8.
        EXPECT_GT(bomber->position().x * side, 0.5f);
    }
}

TEST_F(BomberTest, HopsOutOfANicheAfterHisBomb) {
    for (float depth = 2; depth < 26; depth += 2) ground->modify({.position = {0, -depth, 0}, .size = 3});
    // The niche reaches from x = 3 to 5.4 and so only just touches the shaft, whose wall is at 3.
    // He stands deep inside it.
    ground->modify({.position = {4.2f, -10, 0}, .size = 1.2f});
    bomber->setPosition({4.6f, -10.4f, 0});
    run(0.5);
    thrower->PerformDig({0, -24, 0}, -axisUp);
    run(3);
    EXPECT_GT(-bomber->position().y, 18) << "no arc leads out of it";
}

TEST_F(BomberTest, LeapsIntoTheHallFromALedgeAtTheFieldsSide) {
    enterMeadow();
    for (float depth = 106; depth < 122; depth += 2) ground->modify({.position = {0, -depth, 22}, .size = 3});
    // The ledge is a small hollow beside the top of the shaft, and he is set down at its side.
    ground->modify({.position = {4, -106, 22}, .size = 3});
    bomber->setPosition({3.5f, -107.6f, 23.64f});
    run(0.5);
    bomber->get<IDigController>()->PerformDig({1, -118, 23.7f}, -axisUp);
    run(3);
    // The cup in his wallet is the sign that he got into the hall.
    EXPECT_GT(Game::DataCurrency::Get(CurrencyType::Cup).value(), 0);
}

TEST_F(BomberTest, HisBombIsSeenInTheHoleThoughItLiesBeforeTheCut) {
    enterMeadow();
    const vec3 middle(-14, -4, -14);
    ground->modify({.position = middle, .size = 3});
    bomber->setPosition(middle);
    bomber->get<DiggerMode::Character::Movement::DiggerCharacterMotor>()->OnStartMoving(); // the eye comes along
    run(4);
    const Ref<EarthCut> earth = EarthCut::present();
    thrower->ExecuteBombThrow();
    run(0.1);
    constexpr float underside = 0.2f, sunk = 0.2f; // metres
    int before = 0;
    while (thrown()) {
        // The bomb is put back at each step, since it would move on by itself: 2.7 m from the
        // middle towards the eye, still inside the hole of radius 3.
        thrown()->object().setPosition(middle + earth->toEye() * 2.7f);
        run(0.02);
        // It may have burst during the short run above.
        if (!thrown()) break;
        // Where the bomb is drawn, which need not be where it lies.
        const vec3 seen = thrown()->object().getBelow<BombEffect>()->object().position();
        // A point just under the drawn bomb, brought onto the cut, may be at most 0.2 m away from
        // the hole.
        EXPECT_LT(earth->toHole(earth->onCut(seen - axisUp * underside)), sunk);
        before += earth->before(thrown()->object().position()) > 0.1f;
        run(0.1);
    }
    // Proves that the bomb really lay before the cut in several steps; otherwise the loop could
    // pass without having tried the case.
    EXPECT_GT(before, 5);
}

TEST_F(BomberTest, HisBombStaysOutOfAnOldShaftBesideHisHole) {
    enterMeadow();
    const vec3 middle(-8, -6, -8);
    ground->modify({.position = middle, .size = 3});
    bomber->setPosition(middle - axisUp * 2.f);
    bomber->get<DiggerMode::Character::Movement::DiggerCharacterMotor>()->OnStartMoving(); // the eye comes along
    run(4);
    // At right angles to both the upward axis and the direction to the eye, so the shaft lies
    // sideways of the hole as the eye sees it.
    const vec3 way = glm::cross(axisUp, EarthCut::present()->toEye());
    // With its middle 4.5 m away and a radius of 2.5 the shaft begins at 2 m, inside the hole of
    // radius 3. The two are open to each other, and a bomb could fall through.
    for (float depth = 0; depth < 16; depth += 2)
        ground->modify({.position = middle + way * 4.5f - axisUp * depth, .size = 2.5f});
    bomber->setRotation(lookRotation(way));
    thrower->ExecuteBombThrow();
    run(1.5);
    // The floor of his hole is about 3 m below its middle, while the shaft goes down more than 14.
    EXPECT_GT(thrown()->object().position().y, middle.y - 4);
}

TEST_F(BomberTest, ABlastInTheAirPaysNothing) {
    const uint64_t whole = ground->field().hash();
    // 20 m up, the burst reaches no ground: the field must stay the same to the last bit, and
    // neither crater nor coin may come of it.
    bomber->setPosition({0, 20, 0});
    thrower->ExecuteBombThrow();
    run(0.1);
    thrown()->Explode();
    run(0.1);
    EXPECT_EQ(ground->field().hash(), whole);
    EXPECT_EQ(craters, 0);
    EXPECT_EQ(coins(), 0);
    EXPECT_FALSE(thrown());
}

TEST_F(BomberTest, ABiggerBombOpensMoreAndPaysMore) {
    auto blast = [&](const char* name) {
        Asset::load<BombConfig>(std::string("config/bomb/bombs/") + name)->Receive();
        // Coins add up over the blasts, so only the difference belongs to this one.
        const double before = coins();
        thrower->PerformExplosion({0, 0, 0});
        return std::pair(thrower->DigPower(), coins() - before);
    };
    // The three run in this order. The last must equal the first exactly, although the bigger bomb
    // has dug the same place in between.
    const auto small = blast("bomb_1"), big = blast("bomb_8"), smallAgain = blast("bomb_1");
    EXPECT_NEAR(small.first, 3, 0.001f);
    EXPECT_NEAR(big.first, 5.7, 0.001f);
    EXPECT_GT(big.second, 10 * small.second);
    EXPECT_EQ(smallAgain, small);
}

TEST_F(BomberTest, HisShopOpensOnTheFirstBombWhateverHeThrows) {
    Asset::load<BombConfig>("config/bomb/bombs/bomb_3")->Receive();
    const Ref<SceneObject> shop = World::instantiate(Template::load("templates/bomb/market/shop"));
    run(0.1);
    EXPECT_EQ(shop->find("Detail/Panel/Name")->get<Text>()->text(), BombFactory::Configs()[0]->Name);
}

TEST_F(BomberTest, ABombGoesOffAtOnceAndOnlyOnce) {
    int bursts = 0;
    thrower->OnBombExploded.add([&] { bursts++; });
    thrower->ExecuteBombThrow();
    run(1.4); // it blinks, and lies on the ground
    Ref<ThrownBomb> bomb = thrown();
    // The second call comes before any time has passed and must do nothing.
    bomb->ForceExplode(), bomb->ForceExplode();
    EXPECT_EQ(bomb->GetRemainingTime(), 0);
    run(1);
    EXPECT_EQ(bursts, 1);
    EXPECT_EQ(craters, 1);
}

TEST_F(BomberTest, TheWayHomeShowsWhenThereIsOne) {
    auto hud = yard->getBelow<BombMode::Character::UI::BombUIManager>();
    auto depth = bomber->get<DiggerMode::Character::Movement::DepthTracker>();
    // The motor would move him away from the depths that are set below.
    bomber->get<DiggerMode::Character::Movement::DiggerCharacterMotor>()->setEnabled(false);
    auto go = [&](float metres) { bomber->setPosition({0, depth->StartDepth() - metres, 0}), run(1 / 60.0); };
    // Just above, just below and again above the threshold of 5 m, so the button must both appear
    // and go.
    for (float metres : {4.9f, 5.1f, 4.9f}) {
        go(metres);
        EXPECT_EQ(hud->IsUIVisible(), metres > 5) << metres;
    }
    // He is still 4.9 m down, and the new threshold must count at once, without another frame.
    hud->SetDepthThreshold(0);
    EXPECT_TRUE(hud->IsUIVisible());
    hud->ForceHideUI("test");
    EXPECT_FALSE(hud->find("Panel/Surface")->active());
    EXPECT_EQ(hud->AutoBombButton()->Controller(), bomber->get<AutoBombController>());
}

TEST_F(BomberTest, TheHandHoldsTheBombThatIsThrown) {
    auto hand = bomber->getBelow<BombModelController>();
    run(0.2);
    ASSERT_TRUE(hand->IsModelLoaded());
    hand->SetPositionOffset({0, 1, 0});
    EXPECT_EQ(hand->CurrentModel()->localPosition(), vec3(0, 1, 0));
    // The model is loaded again, and the offset set on the old one must carry over to it.
    hand->ForceReloadCurrentBomb();
    run(0.2);
    EXPECT_EQ(hand->CurrentModel()->localPosition(), vec3(0, 1, 0));
    EXPECT_EQ(hand->CurrentModel()->parent().get(), &hand->object());
}

TEST_F(BomberTest, WhoHasNoBombRestsAfterAThrowAllTheSame) {
    Ref<SceneObject> clumsy = World::instantiate(Template::fromText("clumsy", R"(
        CVK_Character: {}, BombController: {}, BombCooldownSystem: {}, BombControllerCooldownIntegration: {}
    )"));
    // thrown() asks for the bombs of thrower, so it has to be this one here.
    thrower = clumsy->get<BombController>();
    auto gate = clumsy->get<BombControllerCooldownIntegration>();
    gate->TriggerThrow();
    EXPECT_FALSE(thrown());
    // The pause begins though no bomb came of it; the failed throw is only told in the log.
    EXPECT_FALSE(gate->CanDig());
    EXPECT_NE(log.errors(), "");
}

TEST(BombSounds, NoneFollowsItself) {
    using BombMode::Character::Audio::BombCharacterAudioController;
    std::set<int> heard;
    for (int last = -1, i = 0; i < 60; i++) {
        // The number of sounds alternates between 2 and 3, so the last index can be 2 when only 0
        // and 1 are left to choose from. The old value is read first, since the call gets the
        // variable itself.
        const int before = last, index = BombCharacterAudioController::GetRandomIndex(2 + i % 2, last);
        EXPECT_NE(index, before);
        heard.insert(index);
    }
    EXPECT_EQ(heard, (std::set{0, 1, 2}));
}
