/*
 * Follows one pooled copy through being spawned, put away and spawned again. The Guest on a child
 * counts the calls it gets, so the test can tell reuse from a new copy, and frames are run to let
 * delayed despawns fall due.
 */
#include "game/core/pools/SpawnPool.h"

#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "tests/core/CoreTest.h"

namespace {
class Guest : public Component, public SpawnListener {
    COMPONENT(Guest, Component)
public:
    int created = 0, came = 0, went = 0;
    void onCreate() override { created++; }
    void OnSpawn() override { came++; }
    void OnDespawn() override { went++; }
};
DESCRIBE(Guest) {}
} // namespace

class SpawnPoolTest : public CoreTest {};

TEST_F(SpawnPoolTest, CopiesAreCreatedOnceAndComeAgain) {
    Content::provide("templates/guest", "scale: 2\n/Coat.Guest: {}");
    Ref<Template> original = Template::load("templates/guest");
    Ref<SceneObject> house = SceneObject::create("House");
    // The parent is scaled by 3, so that a scale carried over from it would show: the copy must
    // have the template's 2 when it comes back without a parent.
    house->setLocalScale(vec3(3));
    Ref<SceneObject> first = SpawnPool::Spawn(original, {1, 2, 3}, noRotation, house);
    Ref<Guest> guest = first->getBelow<Guest>();
    SpawnPool::Despawn(first, 0.5f); // overtaken by what follows
    SpawnPool::Despawn(first);
    SpawnPool::Despawn(first);
    EXPECT_FALSE(first->active());
    // The copy outlives the house, because despawning has taken it out from under it.
    World::destroyNow(house);
    EXPECT_EQ(SpawnPool::Spawn(original, {4, 5, 6}, noRotation), first);
    EXPECT_NE(SpawnPool::Spawn(original, vec3(0), noRotation), first);
    EXPECT_EQ(first->position(), vec3(4, 5, 6));
    EXPECT_EQ(first->scale(), vec3(2));
    // These 0.8 s go past the 0.5 s of the first despawn, which must not put away the copy in its
    // second life.
    for (int i = 0; i < 40; i++) Frame::run(0.02);
    EXPECT_TRUE(first->active());
    // Created once, spawned twice and despawned once: the repeated despawn was not announced.
    EXPECT_EQ(std::tuple(guest->created, guest->came, guest->went), std::tuple(1, 2, 1));
    SpawnPool::Despawn(first, 0.1f);
    for (int i = 0; i < 10; i++) Frame::run(0.02);
    EXPECT_FALSE(first->active());
}
