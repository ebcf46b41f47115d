/*
 * Plays moments and checks that each ends and gives the camera back. The yard from SetUp supplies
 * what they need, a tagged player and a tagged main camera, and gets 0.1 seconds to settle first.
 */
#include "engine/render/world/Camera.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/moments/Moment.h"
#include "tests/hub/HubTest.h"

namespace {
struct MomentsTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        World::instantiate(Template::fromText("yard", R"(
            /Player: { tag: Player, /Figure.Animator.machine: animations/digger }
            /Camera: { tag: MainCamera, position: [0, 3, -6], rotation: [20, 0, 0], Camera: {} }
        )"));
        run(0.1);
    }
    const vec3 hero{0, 0.8f, 0}; // his middle
};
} // namespace

TEST_F(MomentsTest, TheEyeGoesRoundHimAndBack) {
    const vec3 own = Camera::main()->view().position;
    Moment::play("first_cup");
    float nearest = INFINITY, furthest = 0;
    vec3 before = own;
    // Each pass is exactly one frame, so 240 of them make 4 seconds, enough for the whole moment.
    for (int i = 0; i < 240; i++) {
        run(1 / 60.f);
        const vec3 eye = Camera::main()->view().position;
        nearest = std::min(nearest, glm::distance(eye, hero));
        furthest = std::max(furthest, glm::distance(eye, own));
        // exchange returns the eye of the frame before and stores the new one, so each step is
        // measured on its own.
        EXPECT_LT(glm::distance(eye, std::exchange(before, eye)), 0.6f); // no jump
    }
    EXPECT_GT(nearest, 4);
    EXPECT_GT(furthest, 3);
    EXPECT_FALSE(Moment::isOn());
    EXPECT_TRUE(sameVector(Camera::main()->view().position, own));
    // The view and the object behind it are compared separately, since a moment must leave neither
    // of them displaced.
    EXPECT_TRUE(sameVector(Camera::main()->object().position(), own));
}

TEST_F(MomentsTest, TheSecondWaitsForTheFirst) {
    Moment::play("record");
    Moment::play("new_island");
    // One moment still plays at 2 seconds, and by 4.5 both are over.
    run(2);
    EXPECT_TRUE(Moment::isOn());
    run(2.5f);
    EXPECT_FALSE(Moment::isOn());
}

TEST_F(MomentsTest, WordsGiveWayToAWindowThatTheyWouldCover) {
    Moment::play("turbo");
    run(0.4f);
    PopupManager::Create(Template::fromText("news", "extends: core/popup"));
    run(0.6f);
    EXPECT_FALSE(Moment::isOn());
}

TEST_F(MomentsTest, EndsAlsoWhereNobodyLooks) {
    // This is the yard's only camera; a moment without one must still run out, or those behind it
    // would wait forever.
    Camera::main()->object().setActive(false);
    Moment::play("bought");
    run(3);
    EXPECT_FALSE(Moment::isOn());
}

TEST_F(MomentsTest, FirstIsOnce) {
    EXPECT_TRUE(Moment::isFirst("island grove"));
    EXPECT_FALSE(Moment::isFirst("island grove"));
    EXPECT_TRUE(Moment::isFirst("island lagoon"));
}
