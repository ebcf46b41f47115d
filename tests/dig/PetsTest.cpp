#include "engine/base/Format.h"
#include "game/dig/pets/PetData.h"
#include "game/hub/minigames/DataMinigame.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using namespace DiggerMode::Pet;
using Game::DataMinigame;
using enum MinigameType;

struct DigPetsTest : HubTest {
    DigPetsTest() { DataMinigame::Type().setValue(Cavrosk); }
    static std::string add(std::string_view ID) { return PetData::AddNewPet(ID)->UUID; }
};

TEST_F(DigPetsTest, EachMinigameHasItsOwnPets) {
    Logged log;
    add("cheepy");
    DataMinigame::Type().setValue(Dremlock);
    add("mango");
    add("mango");
    PetData::EquipBestPets();
    for (auto [type, owned, equipped] : {std::tuple{Cavrosk, 1, 0}, {Dremlock, 2, 2}}) {
        DataMinigame::Type().setValue(type);
        EXPECT_EQ(PetData::GetAllPets().size(), owned);
        EXPECT_EQ(PetData::EquippedCount(), equipped);
    }
    EXPECT_EQ(log.errors(), "");
    DataMinigame::Type().setValue(Olvestra);
    PetData::EquipBestPets();
    EXPECT_EQ(PetData::EquippedCount(), 0);
    EXPECT_NE(log.errors().find("Unsupported MinigameType: Olvestra"), std::string::npos);
    DataMinigame::Type().setValue(Cavrosk);
    EXPECT_EQ(PetData::EquippedCount(), 0);
}

TEST_F(DigPetsTest, TheWeakestMakesRoom) {
    std::string told;
    auto came = StaticBus<EventPetEquipped>::Subscribe([&](auto& event) { told += format("+{}", event.SlotIndex); });
    auto left = StaticBus<EventPetUnequipped>::Subscribe([&](auto& event) { told += format("-{}", event.SlotIndex); });
    for (const char* ID : {"clover", "cheepy", "cheepy"}) EXPECT_TRUE(PetData::TryAutoEquipNewPet(add(ID)));
    const std::string fox = add("rusty");
    EXPECT_FALSE(PetData::TryAutoEquipNewPet(fox));
    EXPECT_TRUE(PetData::EquipPet(fox));
    EXPECT_FALSE(PetData::EquipPet(fox));
    EXPECT_EQ(told, "+0+1+2-1+1");
    StaticBus<EventPetEquipped>::Unsubscribe(came);
    StaticBus<EventPetUnequipped>::Unsubscribe(left);
    PetData::RemovePet(PetData::GetEquipped(0)->value());
    PetData::EquipBestPets();
    EXPECT_EQ(PetData::GetEquippedPets()[0]->UUID, fox);
    EXPECT_EQ(PetData::EquippedCount(), 3);
}
