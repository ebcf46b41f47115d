/*
 * Checks when a hand hint points at its button and when it holds back. Both tests let simulated
 * time pass and then look at the Shown child of a hint. The two hints share one screen, and the
 * second test also sets them against the arrow, which is led and stopped through static calls.
 */
#include "game/hub/lessons/HandHint.h"
#include "engine/storage/Preferences.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "tests/hub/HubTest.h"

namespace {
struct HandHintTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        // A zero under each key makes both lessons start unlearned, whatever the preferences held
        // before.
        for (const char* lesson : {"Learned_jump", "Learned_gifts"}) preferences().setInt(lesson, 0);
        screen = World::instantiate(Template::fromText("screen", R"(
            /Player: {}, /Shop: { position: [9, 0, 0] }
            /Game: {
                Canvas: {}
                /Jump: { Rect: { size: 80 }, TouchArea: {}, Button: {}, /Hint: { extends: hub/lessons/hand, HandHint: { lesson: jump, patience: 1 } } }
                /Gifts: { Rect: { size: 80, at: [200, 0] }, TouchArea: {}, Button: {}, /Hint: { extends: hub/lessons/hand, HandHint: { lesson: gifts, comes: AfterArrows, patience: 2 } } }
            }
        )"));
    }
    bool points(const char* button) const { return screen->find(format("Game/{0}/Hint/Shown", button))->active(); }
    Ref<SceneObject> screen;
};
} // namespace

TEST_F(HandHintTest, OneCallsUntilItIsDoneAndNobodyElseInItsPauses) {
    run(1.5);
    EXPECT_TRUE(points("Jump"));
    run(6);
    EXPECT_FALSE(points("Jump") || points("Gifts")); // a breath
    run(6);
    EXPECT_TRUE(points("Jump"));
    screen->find("Game/Jump/Hint")->get<HandHint>()->Learned();
    // The patience of 2 counts from the moment Jump is learned: nothing at 1 second, the hand at
    // 2.5.
    run(1);
    EXPECT_FALSE(points("Gifts"));
    run(1.5);
    EXPECT_TRUE(points("Gifts"));
}

TEST_F(HandHintTest, ArrowsComeBeforeTheMenuAndWaitWhileItsHandPoints) {
    const auto lead = [this] { Tutorial_Arrow_Manager::PointTo(screen->find("Player"), screen->find("Shop"), 1); };
    // Jump is switched off so that it can't take the turn before Gifts.
    screen->find("Game/Jump")->setActive(false);
    lead();
    run(4);
    EXPECT_FALSE(points("Gifts"));
    Tutorial_Arrow_Manager::Stop();
    run(2.5);
    EXPECT_TRUE(points("Gifts"));
    lead();
    // An arrow begun now doesn't cut the hand short: it still points after 1 second, is gone by 7,
    // and stays away while the arrow leads.
    run(1);
    EXPECT_TRUE(points("Gifts"));
    run(6);
    EXPECT_FALSE(points("Gifts"));
    run(9);
    EXPECT_FALSE(points("Gifts"));
}
