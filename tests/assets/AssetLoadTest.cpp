/*
 * Checks how copies of templates are loaded and placed under a parent, who hears of it, and what
 * becomes of a load whose place has gone. Instantiating only starts a load; running frames
 * finishes it, and a delay set for an address holds it back. A load is closed by a release or by
 * destroying what was placed.
 */
#include <gtest/gtest.h>

#include "engine/assets/AssetLoad.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "tests/Logged.h"

namespace {
struct AssetLoadTest : testing::Test {
    Ref<SceneObject> yard = SceneObject::create("Yard");
    AssetRef cat{"templates/cat"}, dog{"templates/dog"};
    void SetUp() override {
        Content::provide(cat.address, "tag: Cat");
        Content::provide(dog.address, "tag: Dog");
    }
    void TearDown() override {
        Lifecycle::endAll(Lifecycle::sceneRoots());
        // A frame that takes no time, run after the objects have ended and before the open loads
        // are counted.
        Frame::run(0);
        EXPECT_EQ(Assets::openLoads(), 0u);
    }
};

TEST_F(AssetLoadTest, NothingIsThereBeforeTheNextFrame) {
    Logged logged;
    for (int round = 0; round < 2; round++) { // from the disk, then from memory
        AssetLoad first = Assets::instantiate(cat, yard), second = Assets::instantiate(dog, yard);
        int told = 0;
        first.onDone([] { throw std::runtime_error("ouch"); }); // the others are served all the same
        second.onDone([&] { told++; });
        EXPECT_FALSE(first.done());
        Frame::run(0.01);
        EXPECT_TRUE(first.succeeded() && second.succeeded());
        // The load is already done, so this listener is called at once: told goes from 1 to 2
        // without a frame.
        second.onDone([&] { told++; });
        EXPECT_EQ(told, 2);
        EXPECT_EQ(yard->childCount(), 2u);
        Assets::release(first);
        // The copy stands for the same load, so the release after it is a second one and must do
        // no harm.
        Assets::release(second.copy());
        Assets::release(second);
        EXPECT_EQ(yard->childCount(), 0u);
    }
    EXPECT_EQ(logged.errors(), "a listener to the loading of 'templates/cat' failed: ouch\n"
                               "a listener to the loading of 'templates/cat' failed: ouch\n");
}

TEST_F(AssetLoadTest, TheNewestModelWinsHoweverLateTheOldOneComes) {
    ModelSlot slot;
    Assets::setDelay(cat.address, 0.5);
    slot.show(cat, yard);
    slot.show(dog, yard);
    // Ten frames last 1 second and so go well past the cat's 0.5.
    for (int i = 0; i < 10; i++) Frame::run(0.1);
    // Put back before the ASSERT, which leaves the function when it fails.
    Assets::setDelay(cat.address, 0);
    ASSERT_EQ(yard->childCount(), 1u);
    EXPECT_EQ(slot.model()->tag(), "Dog");
}

TEST_F(AssetLoadTest, ACopyThatNobodyHasAPlaceForIsNeverPlaced) {
    Content::provide("scenes/camp", "/Old: {}");
    struct Asker {
        // Takes what and parent by value, because the coroutine still needs them after ask has
        // returned to its caller.
        static Task<> ask(AssetRef what, Ref<SceneObject> parent, CancelToken) {
            co_await Assets::instantiate(what, parent);
        }
    };
    Scenes::load("camp");
    Frame::run(0.01);
    Assets::setDelay(cat.address, 0.05);
    CancelSource source;
    Asker::ask(cat, yard, source.token()).forget();
    source.cancel();
    // Without a parent it belongs to the scene, which is replaced below before the delay is over.
    AssetLoad sceneless = Assets::instantiate(cat);
    Ref<SceneObject> shed = SceneObject::create("Shed");
    World::destroy(shed);
    AssetLoad orphan = Assets::instantiate(cat, shed);
    Scenes::load("camp"); // the same, and yet another one
    Ref<SceneObject> kept = SceneObject::create("Kept");
    // Lets the object outlast the change of scene, so its cat still has a place.
    kept->keepAcrossScenes();
    AssetLoad placed = Assets::instantiate(cat, kept);
    for (int i = 0; i < 10; i++) Frame::run(0.01);
    Assets::setDelay(cat.address, 0);
    EXPECT_TRUE(sceneless.done() && orphan.done());
    EXPECT_FALSE(sceneless.succeeded() || orphan.succeeded());
    EXPECT_TRUE(placed.succeeded());
    EXPECT_EQ(Lifecycle::sceneRoots().size(), 1u); // Old
    World::destroy(kept);                          // without a release
}
} // namespace
