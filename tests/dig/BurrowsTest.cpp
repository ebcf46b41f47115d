#include "game/dig/bots/Burrows.h"
#include "engine/render/world/EarthCut.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/buried/UndergroundItem.h"
#include "game/dig/buried/UndergroundItemSpawner.h"
#include "game/dig/pets/DigMode_PetContainer.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using DiggerMode::NPC::IBurrower;

struct BurrowsTest : HubTest, testing::WithParamInterface<const char*> {};

// Two rivals at most are seen beside the player, on the cut, in earth of their own; and nobody any more when he is
// home.
TEST_P(BurrowsTest, RivalsAreSeenBesideTheHole) {
    Logged log;
    Ref<SceneObject> place = World::instantiate(Template::load(std::string("scenes/") + GetParam()));
    run(0.5);
    Ref<SceneObject> player = World::findByTag("Player");
    Ref<TerrainRuntime> ground = place->getBelow<TerrainRuntime>();
    Ref<EarthCut> earth = EarthCut::present();
    const auto rivals = place->getAllBelow<IBurrower>();
    ASSERT_GT(rivals.size(), 2);
    earth->open(player);
    player->get<DiggerMode::Character::Movement::DiggerCharacterMotor>()->OnStartMoving(); // the eye comes along
    const vec3 lawn = player->position();
    Ref<UndergroundItemSpawner> finds = place->getBelow<UndergroundItemSpawner>();
    int seconds = 0, hanging = 0;
    for (float depth = 6; depth < 44; depth += 2) { // further up nobody has earth to come through
        const vec3 soles(-14, -depth, -14);
        Ref<UndergroundItemBase> treasure; // hangs at one side of the hole or the other, where a rival would dig
        if (finds) {
            treasure = finds->SpawnedItems()[size_t(depth)]->get<UndergroundItemBase>();
            const float aside = std::fmod(depth, 4.f) == 0 ? -2.4f : 2.4f; // below each other they would lie too near
            treasure->Bury(soles + axisUp + glm::cross(earth->toEye(), axisUp) * aside, 0);
        }
        ground->modify({.position = soles + axisUp * 2.f, .size = 2.4f});
        run(0.1); // before he falls, and his rivals come along
        player->setPosition(soles + axisUp * 0.5f);
        run(1.2); // the treasure hasn't come to him yet
        int seen = 0;
        for (const Ref<IBurrower>& rival : rivals) {
            Ref<SceneObject> body = refCast<Component>(rival)->object().find("Body");
            const float before = earth->before(body->position());
            if (!body->active() || body->position().y > -1 || before < 0 || before > 0.5f) continue;
            if (std::abs(body->position().y - soles.y) > 7) continue; // on his way here, or on
            seen++;
            EXPECT_GT(earth->toHole(body->position() + axisUp), 0.9f);
            if (!treasure || !treasure->IsDugOut() || treasure->IsTaken()) continue; // another may hang there already
            hanging++;
            EXPECT_GT(glm::distance(treasure->SeenAt(*earth), earth->onCut(body->position() + axisUp)), 2.5f);
        }
        EXPECT_LE(seen, 2);
        seconds += seen > 0;
        run(0.8);
    }
    EXPECT_GT(seconds, 10); // of 19: at others treasures lie in their way, or they are on theirs
    if (finds) EXPECT_GT(hanging, 3);
    player->setPosition(lawn);
    earth->close();
    run(1.5);
    for (const Ref<IBurrower>& rival : rivals) {
        SceneObject& object = refCast<Component>(rival)->object();
        EXPECT_LT(glm::distance(object.find("Body")->position(), object.position()), 0.6f);
    }
    EXPECT_EQ(log.errors(), "");
}
INSTANTIATE_TEST_SUITE_P(Worlds, BurrowsTest, testing::Values("dig_1", "bomb_1"));

// Where only one pet can stand, and nobody is there whom another could climb on.
TEST_F(HubTest, AFoundPetHasAPlaceInANarrowHole) {
    Logged log;
    Ref<SceneObject> place = World::instantiate(Template::load("scenes/dig_1"));
    run(0.5);
    Ref<SceneObject> player = World::findByTag("Player");
    const Ref<EarthCut> earth = EarthCut::present();
    const Ref<TerrainRuntime> ground = place->getBelow<TerrainRuntime>();
    earth->open(player);
    const vec3 hole(-14, -10, -14);
    for (float up = 0; up < 6; up++) ground->modify({.position = hole + axisUp * up, .size = 1.2f});
    player->setPosition(hole);
    run(3);
    const vec3 right = glm::cross(axisUp, earth->toEye());
    ground->modify({.position = hole + right * 2.2f + axisUp * 1.4f, .size = 1.4f}); // a ledge
    for (float aside = 0; aside < 1; aside += 0.1f) {
        player->setPosition(hole - right * aside);
        run(0.1);
        const vec3 there = player->getBelow<DiggerMode::Pet::DigMode_PetContainer>()->PlaceWith(
            *DiggerMode::Pet::PetFactory::instance().Get("cheepy"));
        EXPECT_LT(glm::distance(there, player->position()), 3) << aside;
    }
    EXPECT_EQ(log.errors(), "");
}
