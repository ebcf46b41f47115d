/*
 * Checks the small helpers of the game against worked values: lists, angles, sprites, cameras,
 * pools, timers, log lines and stats. Pure helpers are called directly with tables of cases, while
 * those that need time get it from `run`, which steps whole frames. Pools and scenes are fed by
 * `Content::provide`, which must come before the matching load. Several helpers keep their state
 * behind static calls, so a test resets them first or relies on the exact order of its own calls.
 */
#include "engine/base/Clock.h"
#include "engine/scene/Application.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/layout/ScrollView.h"
#include "game/core/extensions/ExtensionsCamera.h"
#include "game/core/extensions/ExtensionsList.h"
#include "game/core/extensions/ExtensionsRect.h"
#include "game/core/extensions/ExtensionsRenderer.h"
#include "game/core/extensions/ExtensionsSprite.h"
#include "game/core/extensions/ExtensionsTransform.h"
#include "game/core/extensions/ExtensionsVector.h"
#include "game/core/extensions/GameUtils.h"
#include "game/core/extensions/UtilsCamera.h"
#include "game/core/extensions/UtilsHalton.h"
#include "game/core/pools/PoolPrototype.h"
#include "game/core/runtime/CDebug.h"
#include "game/core/runtime/CFactory.h"
#include "game/core/runtime/MainThreadDispatcher.h"
#include "game/core/runtime/RoutineGlobal.h"
#include "game/core/runtime/Timer.h"
#include "game/core/stats/StatSystem.h"
#include "game/core/world/AutoObjects.h"
#include "tests/Logged.h"
#include "tests/core/CoreTest.h"

namespace {
using HelpersTest = CoreTest;
// Runs 0.02 s frames until `seconds` have passed. The small margin absorbs the rounding of the
// summed steps: run(0.6) is meant to give 30 frames, and a sum just below 0.6 would otherwise add
// one more.
void run(double seconds) {
    for (double t = 0; t < seconds - 1e-6; t += 0.02) Frame::run(0.02);
}

TEST_F(HelpersTest, ListsAreReadWithAnyNumber) {
    std::vector<int> list{0, 1, 2, 3, 4};
    // With five items, 7 is clamped to the last index 4 and looped to 7 - 5 = 2, while -6 loops to
    // -6 + 10 = 4.
    const std::array<int, 3> cases[] = {
        {7, 4, 2}, {-1, 0, 4}, {-5, 0, 0}, {-6, 0, 4}, {2, 2, 2}}; // number, clamped, looped
    for (auto [index, clamped, looped] : cases) {
        EXPECT_EQ(ExtensionsArray::GetClamp(list, index), clamped);
        EXPECT_EQ(ExtensionsArray::GetLoop(list, index), looped);
    }
    std::vector<int> many(1000), mixed;
    for (int i = 0; i < 1000; i++) many[size_t(i)] = i;
    mixed = many;
    ExtensionsArray::Shuffle(mixed);
    EXPECT_NE(mixed, many);
    // Sorting brings the old list back only if the shuffle neither lost nor doubled a number.
    std::ranges::sort(mixed);
    EXPECT_EQ(mixed, many);
    std::vector<int> none;
    // An empty list gives the type's zero value instead of failing.
    EXPECT_EQ(ExtensionsList::Pop(none), 0);
}

TEST_F(HelpersTest, VectorsKnowTheirAngles) {
    using namespace ExtensionsVector2;
    // Angles run clockwise from the y axis and stay positive: left is 270, not -90. The second
    // helper must agree when the same vector lies in the XZ plane.
    const std::pair<vec2, float> cases[] = {{{1, 0}, 90}, {{0, -1}, 180}, {{-1, 0}, 270}};
    for (auto& [v, angle] : cases) {
        EXPECT_FLOAT_EQ(ToAngle(v), angle);
        EXPECT_FLOAT_EQ(GameUtils::DirectionToEulersYByXZ({v.x, 0, v.y}), angle);
    }
    // The bound itself counts as inside and as outside, so the two are not opposites of each
    // other.
    EXPECT_TRUE(InInside({0, 10}, 0) && IsOutside({0, 10}, 0));
    EXPECT_EQ(ExtensionsVector3::EulerAngles(vec3(0)), vec3(0));
    EXPECT_EQ(ExtensionsString::RemoveQuotes("\"abc\""), "abc");
    EXPECT_EQ(ExtensionsString::RemoveQuotes("\""), "\"");
    EXPECT_EQ(EaseMapper::MapEase(31), Ease::InOutBounce);
    EXPECT_EQ(EaseMapper::MapEase(35), Ease::Linear);
}

TEST_F(HelpersTest, HaltonPointsFillTheBox) {
    UtilsHaltonBox::Reset();
    // The sequence starts at (0, 0, 0), which is the low corner of the box: centre 1 less half of
    // size 2 gives 0 on each axis.
    EXPECT_EQ(UtilsHaltonBox::NextPosition({1, 1, 1}, {2, 2, 2}), vec3(0));
    vec3 second = UtilsHaltonBox::NextPosition(vec3(0), vec3(1));
    // The next point of the sequence is (1/2, 1/3, 1/5) in bases 2, 3 and 5. Less one half, for a
    // box of size 1 around zero, that is (0, -1/6, -0.3).
    EXPECT_NEAR(length(second - vec3(0, -1 / 6.0f, -0.3f)), 0, 1e-6);
    UtilsHaltonSequence::Reset();
    for (int i = 0; i < 3; i++) UtilsHaltonSequence::Increment();
    // The third step writes 3 in each base and mirrors the digits behind the point: 11 in base 2
    // gives 0.75, 10 in base 3 gives 1/9, and 3 in base 5 gives 0.6.
    EXPECT_NEAR(length(UtilsHaltonSequence::currentPosition - vec3(0.75f, 1 / 9.0f, 0.6f)), 0, 1e-6);
}

TEST_F(HelpersTest, ObjectsAreChangedByCoordinate) {
    using namespace ExtensionsTransform;
    Ref<SceneObject> object = SceneObject::create("Box");
    SetXZ(object, 1, 3);
    TranslateY(object, 2);
    EXPECT_EQ(object->position(), vec3(1, 2, 3));
    SetScale(object, 3);
    ScaleByXY(object, 2);
    EXPECT_EQ(object->localScale(), vec3(6, 6, 3));
    // Unlike ScaleByXY, which multiplied 3 by 2, this one sets the scale: multiplying would have
    // given (12, 12, 6).
    ScaleByXYZ(object, 2);
    EXPECT_EQ(object->localScale(), vec3(2));

    for (const char* name : {"c", "a", "b"}) SceneObject::create(name, object);
    SortAlphabetically(object);
    std::string names;
    RecursiveAction(object, [&](Ref<SceneObject> each) { names += each->name(); });
    // The action reaches the parent before its children, and the children in their sorted order.
    EXPECT_EQ(names, "Boxabc");
    DestroyChildren(object);
    // The children are gone from the count at once, with no frame run in between.
    EXPECT_EQ(object->childCount(), 0u);
}

TEST_F(HelpersTest, SpritesKnowTheirCorners) {
    using namespace ExtensionsSprite;
    // Two metres wide and one high; its pivot lies at the lower left.
    const SpriteAsset sprite{{200, 100}, {{20, 10}, {60, 30}}, {0, 10}, {{0, 0, 0}, {2, 1, 0}}};
    EXPECT_EQ(GetScale(sprite, {4, 3}, false), vec3(2, 3, 1));
    // Without the flag each axis is stretched on its own, 4 / 2 and 3 / 1. With it the larger
    // factor serves both, so the shape is kept and the area is covered.
    EXPECT_EQ(GetScale(sprite, {4, 3}, true), vec3(3, 3, 1));
    EXPECT_EQ(GetFixedHeight(sprite, 6), 3);
    EXPECT_EQ(GetFixedWidth(sprite, 3), 6);
    vec2 lowLeft, upLeft, lowRight, upRight;
    GetUVs(sprite, lowLeft, upLeft, lowRight, upRight);
    // The expected values follow from (20 + 0) / 200 and (10 + 10) / 100 here, and from (60 + 0) /
    // 200 and (30 + 10) / 100 for the upper right.
    EXPECT_EQ(lowLeft, vec2(0.1f, 0.2f));
    EXPECT_NEAR(glm::distance(upRight, {0.3f, 0.4f}), 0, 1e-6f);
    EXPECT_EQ(NormalizedPivot(sprite), vec2(0));
    for (bool flips : {false, true}) {
        float left = -1, top = 0.5f, right = 1, bottom = -0.5f;
        FixPosByPivot(sprite, left, top, right, bottom, flips, false);
        // The centred box moves so that its pivot comes to lie at zero. Flipped, the picture
        // extends to the left of the pivot, from -2 to 0, instead of to the right.
        EXPECT_EQ(vec4(left, bottom, right, top), flips ? vec4(-2, 0, 0, 1) : vec4(0, 0, 2, 1));
    }
}

TEST_F(HelpersTest, BodiesAreDrawnToAnExplosion) {
    Ref<RigidBody> body = World::instantiate(Template::fromText("ball", "RigidBody: { mass: 2 }"))->get<RigidBody>();
    using namespace ExtensionsRigidbody2D;
    // The body stays at the origin, as no frame runs. At distance 1 of radius 2 half of the
    // impulse of 20 is left, and mass 2 turns those 10 into a speed of 5 towards the centre.
    // Beyond the radius, or right at the centre where there is no direction, nothing happens.
    const std::pair<vec2, vec3> cases[] = {
        {{1, 0}, {5, 0, 0}}, {{0, -1}, {0, -5, 0}}, {{4, 0}, vec3(0)}, {{0, 0}, vec3(0)}};
    for (auto& [place, velocity] : cases) {
        body->setVelocity(vec3(0));
        AddExplosionForce(body, 20, place, 2, 0, ForceMode::Impulse);
        EXPECT_NEAR(glm::distance(body->velocity(), velocity), 0, 1e-5f);
    }
}

TEST_F(HelpersTest, CamerasFitWhatTheyShow) {
    Ref<SceneObject> object = SceneObject::create("Eye");
    object->setTag("MainCamera");
    Ref<Camera> eye = object->add<Camera>();
    using namespace ExtensionsCameraPerspective;
    // A wide, a tall and a nearly square size make width and height the limiting side in turn. The
    // distance is passed as -5, yet the fit must hold at 5.
    for (vec2 size : {vec2(4, 1), vec2(1, 4), vec2(4, 3.9f)}) {
        eye->setFieldOfView(FOVFitRectAtDistance(eye, size, -5));
        vec2 seen = SizeAtDistance(eye, 5);
        EXPECT_GE(seen.x, size.x - 1e-4f);
        EXPECT_GE(seen.y, size.y - 1e-4f);
    }
    UtilsCamera::CullLayers({"Player", "no such layer"});
    EXPECT_FALSE(eye->layers().has(Layers::index("Player")));
    // The unknown layer name must not hide layer 0 by accident.
    EXPECT_TRUE(eye->layers().has(0));
    UtilsCamera::RestoreLayers({Layers::index("Player")});
    EXPECT_EQ(eye->layers().bits, ~0u);
}

TEST_F(HelpersTest, ListsScrollToAChild) {
    auto list = Template::fromText("list", R"(
        Rect: { size: [100, 100] }
        ScrollView.content: /Content
        /Content: {
            Rect: { anchor: FillTop, size: [0, 500] }
            /First.Rect: { anchor: Top, size: [100, 0] }
            /Last.Rect: { anchor: Bottom, size: [100, 0] }
        })");
    Ref<SceneObject> copy = World::instantiate(list);
    auto scroll = copy->get<ScrollView>();
    ExtensionsScrollRect::ScrollTo(scroll, copy->find("Content/Last")->get<Rect>());
    // The scroll position is 0 at the bottom of the content and 1 at the top, and it is reached
    // without a frame.
    EXPECT_EQ(scroll->position(), 0);
    ExtensionsScrollRect::ScrollTo(scroll, copy->find("Content/First")->get<Rect>());
    EXPECT_EQ(scroll->position(), 1);
}

// Uses the pools from within onCreate, while its scene is still being made. It keeps one object of
// the lasting pool and gives a coin straight back, so the test can see whether the change of scene
// leaves both alone.
class PoolGuest : public Component {
    COMPONENT(PoolGuest, Component)
public:
    Ref<SceneObject> taken, parked;
    void onCreate() override {
        taken = PoolPrototypeGlobal::Get(Asset::load<PoolPrototypeConfig>("config/kept"));
        auto coins = Asset::load<PoolPrototypeConfig>("config/coins");
        PoolPrototypeGlobal::Release(coins, parked = PoolPrototypeGlobal::Get(coins));
    }
};
DESCRIBE(PoolGuest) {}

TEST_F(HelpersTest, PoolsUseObjectsAgain) {
    Content::provide("templates/coin", "name: Coin");
    Content::provide("templates/kept", "PoolPrototypeItem.config: config/kept");
    Content::provide("config/coins",
                     "PoolPrototypeConfig: { template: templates/coin, spawnAtStart: 3, spawnCapacityMax: 3 }");
    Content::provide("config/kept", "PoolPrototypeConfig: { template: templates/kept, keepAcrossScenes: true }");
    auto coins = Asset::load<PoolPrototypeConfig>("config/coins"),
         kept = Asset::load<PoolPrototypeConfig>("config/kept");
    PoolPrototypeGlobal::Init();

    Ref<SceneObject> coin = PoolPrototypeGlobal::Get(coins);
    EXPECT_TRUE(coin->active());
    // Three coins made at the start and AppCallback make four: `Get` handed out a waiting coin and
    // created none.
    EXPECT_EQ(World::roots().size(), 4u); // with AppCallback
    PoolPrototypeGlobal::Release(coins, coin);
    PoolPrototypeGlobal::Release(coins, coin); // does no harm
    EXPECT_FALSE(coin->active());
    // The template leads to the same pool as the config, and the coin released last comes out
    // first.
    EXPECT_EQ(PoolPrototypeGlobal::Get(Template::load("templates/coin")), coin);
    // Had the double release stored the coin twice, it would be handed out here a second time.
    EXPECT_NE(PoolPrototypeGlobal::Get(coins), coin);

    Ref<SceneObject> survivor = PoolPrototypeGlobal::Get(kept);
    Content::provide("scenes/next", "/Room.PoolGuest: {}");
    Ref<SceneObject> back;
    // Two visits, because on the second one the lasting pool already holds an object from the
    // first.
    for (int visit = 0; visit < 2; visit++) {
        Scenes::load("next");
        Frame::run(0.02);
        EXPECT_FALSE(coin);
        // What was out in the old scene goes back to its pool and sleeps, while the coins, which
        // are not kept, are destroyed.
        EXPECT_FALSE(survivor->active());
        auto guest = World::find<PoolGuest>(); // what the new scene takes while it is made stays there
        EXPECT_TRUE(guest->taken && guest->taken->active());
        EXPECT_EQ(PoolPrototypeGlobal::Get(coins), guest->parked);
        // `back` becomes the object that has just returned to the pool, and `survivor` the one the
        // guest holds now. After the loop the pool must hand out `back`.
        back = std::exchange(survivor, guest->taken);
    }
    EXPECT_EQ(PoolPrototypeGlobal::Get(kept), back);
    EXPECT_TRUE(PoolPrototypeGlobal::Get(coins));

    Logged logged;
    // An empty config gives an empty reference and logs an error.
    EXPECT_FALSE(PoolPrototypeGlobal::Get(Ref<PoolPrototypeConfig>()));
    EXPECT_NE(logged.errors(), "");
}

TEST_F(HelpersTest, ThingsEndAndComeBackByThemselves) {
    Content::provide("templates/spark", "AutoDestructObject.delay: 0.5");
    Content::provide("templates/stand", "AutoSpawnObject: { template: templates/spark, spawnTime: 1 }");
    World::instantiate(Template::load("templates/stand"));
    auto sparks = [] { return World::findAll<AutoDestructObject>().size(); };
    EXPECT_EQ(sparks(), 1u);
    run(0.6);
    EXPECT_EQ(sparks(), 0u);
    // The spark ends at 0.5 s, and the wait of 1 s counts from then, so a new one comes at 1.5 s
    // and is there at 1.6 s. Counted from the first spawn it would have come at 1 s and be gone
    // again by 1.5 s.
    run(1);
    EXPECT_EQ(sparks(), 1u);
}

TEST_F(HelpersTest, WorkFromElsewhereRunsOneAFrame) {
    std::string done;
    for (char c : {'a', 'b', 'c'}) MainThreadDispatcher::Enqueue([&, c] { done += c; });
    // The fourth frame finds the queue empty and must not repeat the last entry.
    for (const char* expected : {"a", "ab", "abc", "abc"}) {
        Frame::run(0.02);
        EXPECT_EQ(done, expected);
    }
    auto runner = RoutineGlobal::Instance();
    runner->StartInstruction(seconds(0.1), [&] { done += "d"; });
    auto handle = runner->StartRoutineAction(
        [](std::string& done) -> Task<> {
            co_await seconds(0.1);
            done += "e";
        }(done),
        [&] { done += "never"; });
    // Stopping drops the closing action only: the routine itself runs on and still adds its "e".
    runner->StopRoutineAction(handle);
    run(0.2);
    EXPECT_EQ(done, "abcde");
}

TEST_F(HelpersTest, ACountdownStopsOnce) {
    CountdownTimer timer(1);
    int stops = 0;
    timer.OnTimerStop = [&] { stops++; };
    timer.Start();
    for (int i = 0; i < 5; i++) timer.Tick(0.4f);
    // The third tick takes 0.2 to -0.2 and stops the timer. The time is not clamped to zero, and
    // the two ticks after that change nothing.
    EXPECT_NEAR(timer.Time, -0.2f, 1e-6);
    EXPECT_TRUE(timer.IsFinished() && !timer.IsRunning());
    EXPECT_EQ(stops, 1);
}

TEST_F(HelpersTest, DebugLinesCarryColours) {
    EXPECT_EQ(CDebug::Message("text", {}), "text");
    EXPECT_EQ(CDebug::Message("text", {1, 0, 0}), "<color=#FF0000>text</color>");
    EXPECT_EQ(CDebug::Message("Ads", 5, {}), "[Ads] 5");
    std::string line = CDebug::Caller(std::source_location::current(), {});
    // File and function come from the source location of this very call, so renaming the file
    // changes the text. GoogleTest puts the body of a test into a method called TestBody.
    EXPECT_EQ(line.substr(0, line.find(':')), "<color=#FFFFFF>[Caller] HelpersTest.cpp");
    EXPECT_TRUE(line.ends_with(" :: TestBody</color>")) << line;
}

TEST_F(HelpersTest, StatsChangeAtOnceOrForAWhile) {
    StatController stats;
    auto stat = [&] { return stats.GetStat("speed"); };
    stats.AddModifier(std::make_unique<FlatModifier>("speed", 100.0f, "shoes"));
    EXPECT_EQ(stat(), 100);
    // A modifier without a duration is worked into the value at once and is not kept in the list.
    EXPECT_TRUE(stats.GetActiveModifiers().empty());
    stats.AddModifier(std::make_unique<PercentModifier>("speed", 0.1f, "shoes", 0.0f));
    for (int i = 0; i < 3; i++) stats.Tick(1); // counts once
    EXPECT_FLOAT_EQ(stat(), 110);
    stats.AddModifier(std::make_unique<FlatOverTimeModifier>("speed", 5.0f, 1.0f, "drink"));
    stats.Tick(0.5f);
    EXPECT_FLOAT_EQ(stat(), 115);
    stats.Tick(0.5f);
    // The drink lasts 1 s in all, and its 5 are taken off again after the second half.
    EXPECT_FLOAT_EQ(stat(), 110);

    stats.AddModifier(std::make_unique<OverTimeModifier>("speed", 10.0f, 2.0f, "hill"));
    stats.Tick(0.5f);
    stats.Save("cat");
    StatController later;
    later.Load("cat");
    for (int i = 0; i < 4; i++) later.Tick(0.5f);
    // The hill spreads 10 over 2 s, which is 2.5 for each half second. One share went to `stats`,
    // so 1.5 s are left for `later`, which starts from zero and gains 7.5. The fourth tick finds
    // nothing more to add.
    EXPECT_FLOAT_EQ(later.GetStat("speed"), 7.5f);
    dataFiles().replace("stat_cat.json", "{ \"Modifiers\": 3 }");
    stats.Load("cat"); // changes nothing
    // The one left is the hill, which still runs in `stats`. A list that cannot be read must not
    // clear what is active.
    EXPECT_EQ(stats.GetActiveModifiers().size(), 1u);
}
} // namespace
