/*
 * Hatches eggs by the thousand and compares what comes out with the shares expected of them.
 * GetRandomRarity() is asked of the egg alone, while HatchPet() goes through the saved data, which
 * has to be cleared between players.
 */
#include "game/tower/eggs/MRV_Gacha_Static.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/worlds/DataWorld.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

struct TowerEggsTest : HubTest {
    static Egg_Gacha_Machine_Config& egg(const std::string& name) {
        return *Asset::load<Egg_Gacha_Machine_Config>("config/tower/eggs/" + name);
    }
};

TEST_F(TowerEggsTest, CommonPetsComeMoreOftenThanTheirChanceSays) {
    // The place in each list is the number of the RarityType, and the values are percentages.
    const std::map<std::string, std::vector<double>> shares{{"egg_1a", {73.8, 20.1, 6.1}},
                                                            {"egg_1c", {70.4, 20.3, 7.5, 1.5, 0.3}}};
    for (auto& [name, expected] : shares) {
        std::map<RarityType, int> drawn;
        // Out of 100'000 draws, dividing by 1000 gives percent. Chance moves the largest share by
        // about 0.14, so a tolerance of 0.6 is rarely exceeded.
        for (int i = 0; i < 100'000; i++) drawn[egg(name).GetRandomRarity()]++;
        for (size_t i = 0; i < expected.size(); i++)
            EXPECT_NEAR(drawn[RarityType(i)] / 1000.0, expected[i], 0.6) << name << ", rarity " << i;
    }
}

TEST_F(TowerEggsTest, NobodyBeginsWithFiveCommonPets) {
    int luckyOnes = 0;
    for (int save = 0; save < 500; save++) {
        int commons = 0;
        for (int i = 0; i < 5; i++) {
            const RarityType rarity = MRV_Gacha_Static::Instance().HatchPet(egg("egg_1a"))->RarityType;
            EXPECT_NE(rarity, RarityType::Unique);
            commons += rarity == RarityType::Common;
        }
        // Left to chance, 0.738 to the fifth power, about 22 of 100 players, would get five
        // commons.
        EXPECT_LT(commons, 5);
        luckyOnes += commons == 4;
        // Drops the saved data, so that the next round hatches as a new player.
        CDataBlockHelper::eventDelete();
    }
    EXPECT_GT(luckyOnes, 100);
}

TEST_F(TowerEggsTest, AnEggWithoutPetsGivesNothing) {
    Logged log;
    Ref<Egg_Gacha_Machine_Config> empty = Asset::load<Egg_Gacha_Machine_Config>("config/tower/eggs/egg_1c");
    Game::DataWorld::WorldIndex().setValue(2); // there are two eggs
    EXPECT_FALSE(MRV_Gacha_Static::Instance().HatchPet(*empty));
    EXPECT_EQ(Game::DataInventory::instance().PetSlotCount(), 0);
    EXPECT_NE(log.errors().find("holds no pets"), std::string::npos);
}
