#include "game/core/scenes/SceneLoader.h"

#include "engine/base/Clock.h"
#include "game/core/runtime/CFactory.h"
#include "tests/ui/UiTest.h"

namespace {
struct SceneLoaderTest : UiTest {
    void SetUp() override {
        UiTest::SetUp();
        Content::provide("scenes/meadow", "/Flower: {}");
        Content::provide("scenes/cave", "/Crystal: {}");
        SceneLoaderHelper::Load("meadow");
        run(0.02);
        gameClock.timeScale = 0; // a paused game can be left too
    }
    void TearDown() override {
        gameClock.timeScale = 1;
        UiTest::TearDown();
    }
};

TEST_F(SceneLoaderTest, NextSceneBeginsBehindTheCover) {
    int first = 0, second = 0;
    SceneLoaderHelper::LoadAsync("cave", SceneMode::Single, [&] { first++; });
    SceneLoaderHelper::LoadAsync("meadow", SceneMode::Single, [&] { second++; }); // dropped: one change at a time
    Ref<SceneLoader> cover = World::find<SceneLoader>();
    const float coverTime = SceneLoaderHelper::CoverTime();
    run(coverTime - 0.01f);
    EXPECT_TRUE(SceneHelper::IsScene("meadow"));
    run(0.04);
    EXPECT_TRUE(SceneHelper::IsScene("cave"));
    EXPECT_TRUE(World::find("/Crystal") && !World::find("/Flower"));
    EXPECT_EQ(first, 1);
    EXPECT_TRUE(cover->object().active());
    run(CFactory::sceneTransitionFadeOutDuration() + 0.01f);
    EXPECT_FALSE(cover->object().active());

    SceneLoaderHelper::Reload();
    World::find("/Crystal")->setName("Broken");
    run(1);
    EXPECT_TRUE(World::find("/Crystal"));
    EXPECT_EQ(first * 10 + second, 10);

    // One that comes beside it takes nothing away, and goes with it.
    SceneLoaderHelper::Load("meadow", SceneMode::Additive);
    run(1);
    EXPECT_TRUE(SceneHelper::IsScene("cave") && World::find("/Crystal") && World::find("/Flower"));
    SceneLoaderHelper::Reload();
    run(1);
    EXPECT_TRUE(World::find("/Crystal") && !World::find("/Flower"));

    // A scene that isn't there leaves the player where he was, with a clear screen.
    SceneLoaderHelper::LoadAsync(99);
    run(1);
    EXPECT_TRUE(SceneHelper::IsScene("cave") && !cover->object().active());
    EXPECT_NE(log.errors(), "");
}
} // namespace
