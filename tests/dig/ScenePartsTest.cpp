/*
 * Tries parts that react to a finger, to the eye or to a detector. Each test builds its scene from
 * text, then changes a touch or a position, lets time run so that the parts can react, and looks
 * at what is shown or called.
 */
#include "game/dig/place/DigSceneParts.h"
#include "tests/ui/UiTest.h"

using ScenePartsTest = UiTest;

TEST_F(ScenePartsTest, AButtonIsHeldToTheEnd) {
    Ref<SceneObject> button = show(R"(/Hold: {
        Rect: { anchor: Center, size: 200 }
        HoldToUnlockUI: { buttonIcon: /Hold/Icon, progressCircle: /Hold/Circle, unlockText: /Hold/Text }
        /Icon.Image.sprite: coin
        /Circle.Image: { sprite: coin, fill: Up }
        /Text.Text.text: Unlock
    })")
                                  ->find("Hold");
    int unlocks = 0;
    button->get<HoldToUnlockUI>()->Initialize(2, [&] { unlocks++; });
    const vec2 middle(960, 540);
    auto hold = [&](double seconds) { touch(middle), run(seconds), touch(middle, false); };
    // Just short of the 2 seconds asked for: nothing is unlocked, and the circle has gone back to
    // 0 instead of keeping what was held.
    hold(1.9);
    EXPECT_EQ(unlocks, 0);
    EXPECT_EQ(button->find("Circle")->get<Image>()->fillAmount(), 0);
    // Both are long enough, but only the first may unlock.
    hold(2.1), hold(2.1);
    EXPECT_EQ(unlocks, 1);
}

TEST_F(ScenePartsTest, ThingsShowWhenTheEyeOrADetectorFindsThem) {
    Ref<SceneObject> world = World::instantiate(Template::fromText("world", R"(
        /Screen: { Canvas: {}, /Label: { Rect.size: 10, WorldToScreenUIFollower.targetWorldObject: /Wall } }
        /Eye: { tag: MainCamera, Camera: {} }
        /Wall: { position: [0, 0, 6], BoxCollider.size: [4, 4, 1] }
        /Tree: { position: [0, 0, 12], ModelRenderer.model: nature/rock, VisibilityCuller.objectsToToggle: [/Tree/Leaves], /Leaves: {} }
        /Coin: { position: [40, 0, 0], BoxCollider: {}, OcclusionItem.visualObjects: [/Coin/Look], /Look: {} }
        /Detector: { position: [40, 0, 0], RangeDetector.radius: 3 }
    )"));
    Ref<SceneObject> eye = world->find("Eye"), tree = world->find("Tree"), leaves = tree->find("Leaves"),
                     label = world->find("Screen/Label");
    run(0.2);
    EXPECT_FALSE(leaves->active()) << "behind the wall";
    EXPECT_NEAR(label->position().x, 960, 1);
    EXPECT_GT(label->position().y, 560);
    // The wall's upper edge is at 2. From here the line to the tree falls from 4 to 0 over a
    // distance of 10 and passes the wall at about 2.4, so the tree comes into sight.
    eye->setPosition({0, 4, 2});
    run(0.2);
    EXPECT_TRUE(leaves->active());
    eye->setRotation(fromEuler(0, 180, 0));
    run(0.2);
    EXPECT_FALSE(leaves->active()) << "behind the eye";
    EXPECT_FALSE(label->active());
    eye->setPosition({0, 0, 15});
    run(0.2);
    EXPECT_TRUE(leaves->active()) << "so near that it may throw a shadow";

    Ref<SceneObject> coin = world->find("Coin"), look = coin->find("Look");
    coin->get<OcclusionItem>()->Init(world->find("Detector")->get<RangeDetector>());
    run(0.1);
    EXPECT_TRUE(look->active());
    // Now 10 away from the detector, whose radius is 3.
    coin->setPosition({50, 0, 0});
    run(0.1);
    EXPECT_FALSE(look->active());
    EXPECT_EQ(log.errors(), "");
}
