/*
 * Checks how equipped pets float around their owner: their places on the ring, where they look,
 * and how the player's choice reaches them. The fixture builds an owner without any player data
 * and hands lists of pets straight to the manager. The last test replaces that world with one
 * where the list arrives over the channel of equipped pets.
 */
#include "game/bubblegum/pets/PetFollowerManager.h"
#include "tests/bubblegum/GumTest.h"

using Game::Pelodrin::Pets::Follower::PetFollower;
using Game::Pelodrin::Pets::Follower::PetFollowerManager;

class PetFollowerTest : public GumTest {
protected:
    void SetUp() override {
        GumTest::SetUp();
        // Without gravity the owner stays where it is put. It stands away from the origin, so a
        // pet placed in world coordinates instead of around its owner would show.
        scene = World::instantiate(
            Template::fromText("gum", "position: [5, 1, 0]\nRigidBody: { gravity: false }\n/Ring: {}\n"
                                      "PetFollowerManager: { playerRigidbody: RigidBody, petsContainer: /Ring }\n"));
        owner = scene->get<PetFollowerManager>();
        for (const char* name : {"sticky_cat", "giggly_dog", "sprinkle_chick", "bubble_panda"})
            pets.push_back(item<PetSO>(std::string("gum/pets/sprinkle/") + name));
    }
    // Where they float, seen from their owner.
    std::vector<vec3> ring() const {
        std::vector<vec3> places;
        for (Ref<PetFollower> pet : scene->getAllBelow<PetFollower>())
            places.push_back(pet->object().position() - scene->position());
        return places;
    }
    vec3 facing() const { return scene->getBelow<PetFollower>()->object().forward(); }

    Ref<PetFollowerManager> owner;
    std::vector<Ref<PetSO>> pets;
};

// The first and third pet stay, the second leaves and a fourth joins. Three pets belong at 0, 120
// and 240 degrees on a circle of radius 2, so the second one is due near (-1, 1.73).
TEST_F(PetFollowerTest, ThoseWhoStayKeepTheirOrderInTheRing) {
    owner->SpawnOrUpdatePets({pets[0], pets[1], pets[2]});
    run(1.1);
    owner->SpawnOrUpdatePets({pets[3], pets[2], pets[0]});
    run(2);
    const std::vector<vec3> places = ring();
    ASSERT_EQ(places.size(), 3u);
    for (size_t i = 0; i < 3; i++) {
        const float angle = 2 * pi * float(i) / 3;
        EXPECT_NEAR(places[i].x, 2 * std::cos(angle), 0.01f);
        EXPECT_NEAR(places[i].z, 2 * std::sin(angle), 0.01f);
        EXPECT_LE(std::abs(places[i].y), 0.21f);
    }
    // No frame runs before the check, so an empty list must clear the ring at once.
    owner->SpawnOrUpdatePets({});
    EXPECT_TRUE(ring().empty());
}

TEST_F(PetFollowerTest, TheyLookAheadAndAtWhoStands) {
    owner->SpawnOrUpdatePets({pets[0]});
    run(2);
    // A lone pet has angle 0 and hangs at +x, so looking at its owner means looking towards -x.
    EXPECT_LT(facing().x, -0.9f); // it floats to his right
    for (int i = 0; i < 120; i++) {
        // Set anew before each run, so the owner keeps its speed for the whole 1.92 seconds.
        scene->get<RigidBody>()->setVelocity({0, 0, 3});
        run(0.016);
    }
    EXPECT_GT(facing().z, 0.9f);
}

TEST_F(PetFollowerTest, ThosePickedByThePlayerComeAlong) {
    // The world from SetUp has to go first; owner belongs to it and isn't used below.
    close();
    PlayerDataManager& player = open(R"(
/Pets: {
    RigidBody: {}, PetFollowerManager: { playerRigidbody: RigidBody, petsContainer: . }
    ListPetSOPayloadAdapter: { channel: config/gum/channels/equipped_pets, onPayload: PetFollowerManager.SpawnOrUpdatePets }
}
)");
    player.AddToInventory(pets[1], 1);
    player.EquipPet(pets[1]);
    run(0.1);
    EXPECT_EQ(scene->getAllBelow<PetFollower>().size(), 1u);
    player.UnequipPet(pets[1]);
    run(0.1);
    EXPECT_TRUE(scene->getAllBelow<PetFollower>().empty());
}
