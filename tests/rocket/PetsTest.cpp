#include "game/rocket/eggs/ZTL_GetNewPet.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/pets/ZTL_PetContainer.h"
#include "tests/hub/HubTest.h"

struct RocketPetsTest : HubTest {};

TEST_F(RocketPetsTest, OffersComeInTurnAndGoWithTheBestSpace) {
    const auto& offers = Asset::only<Factory_ZTL_GetNewPet>();
    auto name = [&](int space, int turn) { return offers.Get(space, turn)->Pet->Name; };
    EXPECT_EQ(name(1, 0), "Goggles Fox");
    EXPECT_EQ(name(1, 3), "Splashdown Axolotl");
    EXPECT_EQ(name(9, 2), name(4, 2)); // there are no more lists than spaces
}

TEST_F(RocketPetsTest, WhatOthersHatchStaysTheirs) {
    auto fly = [](const char* type) {
        return World::instantiate(
            Template::fromText("flyer", std::string("KinematicMotor: {}, ZTL_CharacterKC: {}, ZTL_Character.type: ") +
                                            type + ", /Pets.ZTL_PetContainer: {}"));
    };
    const Ref<SceneObject> player = fly("Player"), bot = fly("Npc");
    run(0.3);
    const Ref<PetKind> panda = Factory_ZTL_Pet::instance().Get("pet_2special");
    StaticBus<Event_ZTL_Pet_Equipped_ByConfig>::Post({{bot->get<ZTL_Character>()}, panda, 1});
    run(0.3);
    EXPECT_EQ(player->get<ZTL_Character>()->PetContainer()->PetCount(), 0);
    EXPECT_EQ(bot->get<ZTL_Character>()->PetContainer()->PetCount(), 3);
    EXPECT_TRUE(bot->find("Pets/PetSlot_1/mooncake_panda"));
    EXPECT_EQ(Game::Data_ZTL_Inventory::instance().PetSlotCount(), 0);
}
