/*
 * Checks that pets survive a change of save format, that offers follow the space, and that hatched
 * pets go to the character they are meant for. The save test writes text in the earlier form, has
 * it loaded and compares what is written back; the last test builds its own flyers and speaks to
 * them through StaticBus.
 */
#include "game/rocket/eggs/ZTL_GetNewPet.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/pets/ZTL_PetContainer.h"
#include "tests/SaveFile.h"
#include "tests/hub/HubTest.h"

struct RocketPetsTest : HubTest {};

TEST_F(RocketPetsTest, EarlierSavesLoseNothing) {
    // Here the summoned pets are a list. They come back as a map under their guids, and _equipped
    // becomes 2 for the two guids in three slots.
    writeSave("Game.Data_ZTL_Pet", R"(
        data: { pet_1a1: { isSummoned: true } }
        summoned: [{ guid: r1, ID: pet_2a1, lvCraft: 2, isLocked: true, isDirty: true }, { guid: r2, ID: pet_1a1, lvCraft: 0, isLocked: false, isDirty: false }]
        equippedPets: [r1, "", r2], bestSummoned: { 1: { Type1: { Common: pet_1a1 } } }, hatchedEggCount: { 1: { Type1: 7 } }
        isProtectedSummon: false, petCommonCount: 2)");
    writeSave("Game.Data_ZTL_Inventory", R"(slots: [r1, "", r2], isNotified: true)");
    // Has to follow both writes: the data in memory is dropped, so that the next use loads these
    // saves.
    CDataBlockHelper::eventDelete();
    // Saving the inventory has to bring the pets into their new form too, as their save is read
    // next without being asked for separately.
    Game::Data_ZTL_Inventory::Save();
    EXPECT_EQ(readSave("Game.Data_ZTL_Pet"),
              R"({"_data":{"pet_1a1":{"_isSummoned":true}},"_summoned":{)"
              R"("r1":{"_guid":"r1","_ID":"pet_2a1","_isLocked":true,"_lvCraft":2,"_isDirty":true},)"
              R"("r2":{"_guid":"r2","_ID":"pet_1a1","_isLocked":false,"_lvCraft":0,"_isDirty":false}},)"
              R"("_bestSummoned":{"1":{"Type1":{"Common":"pet_1a1"}}},"_hatchedEggCount":{"1":{"Type1":7}},)"
              R"("_equippedPets":["r1","","r2"],"_equipped":2,"_isProtectedSummon":false,"_petCommonCount":2})");
    EXPECT_EQ(Game::Data_ZTL_Inventory::instance().PetSlotCount(), 2);
    EXPECT_TRUE(Game::Data_ZTL_Inventory::instance().IsNotified().value());
    EXPECT_TRUE(readSave("Game.Data_ZTL_Inventory")
                    .starts_with(R"({"_initialized":true,"_slots":[{"PetGUID":"r1","IsMarkedForDelete":false},)"));
}

TEST_F(RocketPetsTest, OffersComeInTurnAndGoWithTheBestSpace) {
    const auto& offers = Asset::only<Factory_ZTL_GetNewPet>();
    auto name = [&](int space, int turn) { return offers.Get(space, turn)->Pet->PetName; };
    EXPECT_EQ(name(1, 0), "Goggles Fox");
    EXPECT_EQ(name(1, 3), "Splashdown Axolotl");
    // A space beyond the last list gets the last one, so 9 answers as 4 does.
    EXPECT_EQ(name(9, 2), name(4, 2)); // there are no more lists than spaces
}

TEST_F(RocketPetsTest, WhatOthersHatchStaysTheirs) {
    // Builds a bare flyer from text. Only the type differs, so what the two get can't come from
    // another setup.
    auto fly = [](const char* type) {
        return World::instantiate(
            Template::fromText("flyer", std::string("KinematicMotor: {}, ZTL_CharacterKC: {}, ZTL_Character.type: ") +
                                            type + ", /Pets.ZTL_PetContainer: {}"));
    };
    const Ref<SceneObject> player = fly("Player"), bot = fly("Npc");
    run(0.3);
    const Ref<PetKind> panda = Factory_ZTL_Pet::instance().Get("pet_2special");
    // The event carries the character it is for. The player's container and the saved slots both
    // have to stay at 0.
    StaticBus<Event_ZTL_Pet_Equipped_ByConfig>::Post({{bot->get<ZTL_Character>()}, panda, 1});
    run(0.3);
    EXPECT_EQ(player->get<ZTL_Character>()->PetContainer()->PetCount(), 0);
    EXPECT_EQ(bot->get<ZTL_Character>()->PetContainer()->PetCount(), 3);
    EXPECT_TRUE(bot->find("Pets/PetSlot_1/mooncake_panda"));
    EXPECT_EQ(Game::Data_ZTL_Inventory::instance().PetSlotCount(), 0);
}
