/*
 * Checks that the pets, the bag of 60 places, the three who go along and the coin factor agree,
 * whatever is done to them or found in their saves. DataPet holds the pets and who is equipped,
 * DataInventory the places, and both are shared instances that restart() saves, drops and loads
 * again. expectOneTruth() compares the two and recomputes the factor; it is called after random
 * actions, with a full bag and after lost or broken saves. Other tests look at single rules, such
 * as who makes room, how a hole is filled and which models show.
 */
#include "game/tower/pets/DataPet.h"

#include "engine/base/Format.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/pets/Factory_MRV_Pet.h"
#include "game/tower/pets/MRV_PetContainer.h"
#include "game/tower/pets/TowerPetEvents.h"
#include "game/tower/worlds/MRV_Static.h"
#include "tests/Logged.h"
#include "tests/SaveFile.h"
#include "tests/hub/HubTest.h"

using Game::DataInventory;
using Game::Pet::DataPet;

struct TowerPetsTest : HubTest {
    static DataPet& pets() { return DataPet::instance(); }
    static DataInventory& bag() { return DataInventory::instance(); }
    static std::vector<std::string> all() {
        std::vector<std::string> uuids;
        for (const PetSlot& slot : bag().SlotPets()) uuids.push_back(slot.PetUUID.value());
        return uuids;
    }
    static std::string at(int place) { return all()[size_t(place)]; }
    // Compares the bag before and after, since Receive tells just whether it worked. Free places
    // hold an empty text, which is in the earlier list too and so isn't taken for the new pet.
    static std::string add(std::string_view ID) { // the newest is the one that wasn't there before
        const std::vector<std::string> before = all();
        EXPECT_TRUE(Factory_MRV_Pet::instance().Get(ID)->Receive());
        for (const std::string& uuid : all())
            if (!std::ranges::count(before, uuid)) return uuid;
        return "";
    }
    static void restart() {
        DataPet::Save();
        CDataBlockHelper::eventDelete();
        DataInventory::instance();
    }
    // Each pet lies in one place, those who go along in the first ones; the factor is theirs.
    static void expectOneTruth(int owned) {
        const std::vector<std::string> places = all();
        const std::set<std::string> different(places.begin(), places.end());
        ASSERT_EQ(bag().PetSlotCount(), owned);
        // The set folds all free places into one empty text: 4 pets give 5 different entries,
        // while a full bag of 60 gives 60.
        ASSERT_EQ(int(different.size()), owned + (owned < 60));
        double total = 0;
        int equipped = 0;
        for (const std::string& uuid : different) {
            if (uuid.empty()) continue;
            ASSERT_TRUE(pets().GetSingle(uuid));
            if (!pets().IsEquipped(uuid)) continue;
            equipped++;
            // The level is the index into the four multipliers, so it has to lie within 0 to 3. A
            // pet with factor 1.5 at level 3 brings 4.5.
            const int level = pets().GetSingle(uuid)->LvCraft;
            total += Factory_MRV_Pet::instance().GetByUUID(uuid)->CoinFactorConverted() *
                     std::array{1.0, 1.5, 2.0, 3.0}[size_t(level)];
        }
        for (int i = 0; i < 3; i++)
            if (std::string uuid = pets().EquippedAt(i); !uuid.empty()) ASSERT_EQ(at(i), uuid);
        ASSERT_EQ(pets().EquippedCount(), equipped);
        // The tolerance grows with the total; with nobody equipped it is 0, and the factor must be
        // exactly 0.
        ASSERT_NEAR(MRV_Static::CoinFactor.value(), total, total * 1e-6);
    }
};

TEST_F(TowerPetsTest, TenThousandActionsKeepOneTruth) {
    Logged log;
    const std::vector<std::string> kinds{"pet_1a1", "pet_1a1", "pet_1a2", "pet_1b1", "pet_1c5"};
    int owned = 0;
    for (int action = 0; action < 10'000; action++) {
        // A free place gives an empty uuid, so the actions are also tried with nobody.
        const std::string uuid = at(gameRandom.range(0, 60));
        switch (gameRandom.range(0, 12)) {
        case 0: pets().EquipPet(uuid); break;
        case 1: pets().UnequipPet(uuid); break;
        case 2: pets().EquipBest(); break;
        case 3:
            // A successful craft leaves two pets fewer.
            if (pets().Craft(uuid)) owned -= 2;
            break;
        case 4:
        case 5:
            // An empty uuid takes nothing away, and a lock doesn't keep a pet from being deleted
            // here.
            owned -= !uuid.empty();
            pets().DeletePet(uuid);
            break;
        case 6:
            if (action % 10 == 0) restart();
            break;
        case 7: action % 2 ? pets().LockPet(uuid) : pets().UnlockPet(uuid); break;
        // Four of the twelve numbers, 8 to 11, land here. Receive gives false when the bag is
        // full, which adds 0.
        default: owned += Factory_MRV_Pet::instance().Get(gameRandom.pick(kinds))->Receive();
        }
        expectOneTruth(owned);
        // A failed ASSERT leaves just expectOneTruth, so the loop has to look for it and stop.
        if (HasFatalFailure()) FAIL() << "after action " << action;
    }
    EXPECT_EQ(log.errors(), "");
}

TEST_F(TowerPetsTest, TheWeakestKindMakesRoomHoweverBig) {
    for (const char* ID : {"pet_1b3", "pet_1a3", "pet_1a3"}) add(ID);
    std::string told;
    auto left =
        StaticBus<Event_MRV_pet_Unequipped>::Subscribe([&](auto& event) { told += format("-{}", event.SlotIndex); });
    auto came = StaticBus<Event_MRV_Pet_Equipped>::Subscribe([&](auto& event) { told += "+"; }); // who asks tells that
    // Three already go along, so the fourth stays behind until EquipPet is called for it. Then
    // slot 1 is emptied to let it in, and a second call is refused.
    const std::string late = add("pet_1a1");
    EXPECT_FALSE(pets().IsEquipped(late));
    EXPECT_TRUE(pets().EquipPet(late));
    EXPECT_FALSE(pets().EquipPet(late));
    EXPECT_EQ(told, "-1");
    EXPECT_EQ(at(1), late);
    EXPECT_EQ(pets().GetTotalCoinFactor(), 5 + 1.2 + 2);
    StaticBus<Event_MRV_pet_Unequipped>::Unsubscribe(left);
    StaticBus<Event_MRV_Pet_Equipped>::Unsubscribe(came);
}

TEST_F(TowerPetsTest, TheRarestOfEachKindComeHome) {
    for (const char* ID : {"pet_1a1", "pet_1a3", "pet_1a1", "pet_1a2", "pet_1a1"}) add(ID);
    const auto looksOf = [](const char* ID) { return Factory_MRV_Pet::instance().Get(ID)->AssetReference; };
    EXPECT_EQ(pets().RarestFirst(), (std::vector{looksOf("pet_1a3"), looksOf("pet_1a2"), looksOf("pet_1a1")}));
}

TEST_F(TowerPetsTest, AFullBagTakesNobody) {
    while (Factory_MRV_Pet::instance().Get("pet_1a1")->Receive()) {
    }
    expectOneTruth(60);
    EXPECT_EQ(pets().BestSummoned(1, EggType::Type1, RarityType::Common).value(), "pet_1a1");
}

TEST_F(TowerPetsTest, TheLastOneFillsAHoleInTheBag) {
    for (int i = 0; i < 6; i++) add("pet_1a1");
    const std::vector<std::string> before = all();
    EXPECT_FALSE(bag().RemoveAndSwapBack("nobody") || bag().RemoveAndSwapBack(""));
    // The last pet takes the free place: without 3 the order is 0 1 2 5 4.
    EXPECT_TRUE(bag().RemoveAndSwapBack(before[3]));
    EXPECT_EQ(at(3), before[5]);
    EXPECT_TRUE(bag().RemoveAndSwapBack(before[4])); // nobody is behind it
    EXPECT_EQ(bag().PetSlotCount(), 4);
    // The order is now 0 1 2 5. Moving 5 to slot 1 swaps it with 1, which gives 0 5 2 1; there is
    // no slot 99, and that call changes nothing.
    bag().MovePetToEquipSlot(before[5], 1);
    bag().MovePetToEquipSlot(before[0], 99);
    EXPECT_EQ(at(0) + at(1) + at(3), before[0] + before[5] + before[1]);
}

TEST_F(TowerPetsTest, WhoIsCalledByHisPlaceIsTheOneWhoLeaves) {
    for (int i = 0; i < 6; i++) add("pet_1a1");
    const std::vector<std::string> before = all();
    // The uuid comes straight from the slot that the removal refills with before[5]. If it were
    // read again after that, the wrong pet would be forgotten.
    EXPECT_TRUE(pets().RemoveSingle(std::next(bag().SlotPets().begin(), 3)->PetUUID.value()));
    EXPECT_FALSE(pets().GetSingle(before[3]));
    EXPECT_TRUE(pets().GetSingle(before[5]));
}

// A file that was lost, or written by another version.
TEST_F(TowerPetsTest, PetsAndBagOfDifferentAgesFitTogetherAgain) {
    for (const char* ID : {"pet_1a1", "pet_1a2", "pet_1a3", "pet_1a4"}) add(ID);
    restart();
    DataInventory::Delete();
    expectOneTruth(4);
    for (const char* places : {"broken", "[]", "[{ PetUUID: gone }]"}) {
        // Saving comes first, so that just the text of the bag is replaced by a bad one and the
        // pets stay as they were.
        DataInventory::Save();
        writeSave("Game.DataInventory", format("_initialized: true, _slotPets: {}", places));
        CDataBlockHelper::eventDelete();
        expectOneTruth(4);
    }
    DataInventory::Save();
    DataPet::Delete();
    DataInventory::Save();
    CDataBlockHelper::eventDelete();
    expectOneTruth(0);
}

TEST_F(TowerPetsTest, OnlyTheLastChoiceShowsHoweverSlowModelsAre) {
    for (const char* ID : {"pet_1a1", "pet_1a2", "pet_1a3", "pet_1a4"}) add(ID);
    Ref<SceneObject> player =
        World::instantiate(Template::fromText("player", "TessarCharacter.type: Player, MRV_PetContainer: {}"));
    Ref<SceneObject> bot = World::instantiate(Template::fromText("bot", "TessarCharacter: {}, MRV_PetContainer: {}"));
    auto shown = [](const Ref<SceneObject>& climber) { return climber->getAllBelow<MRV_Pet>().size(); };
    run(0.1);
    const size_t copies = Assets::liveCopies();
    const std::array names{"sleepy_cat", "muddy_dog", "daisy_bunny", "lucky_panda"};
    for (const char* name : names) Assets::setDelay(format("templates/tower/pets/{}", name), 0.3);
    // No time passes between the 50 changes, while a model needs 0.3 s to load, so models of
    // earlier choices can arrive when they are no longer wanted.
    for (int i = 0; i < 50; i++) {
        pets().UnequipPet(at(i % 3));
        const std::string next = at(3);
        pets().TellEquipped(next, pets().EquipPet(next).index);
    }
    run(0.5);
    for (const char* name : names) Assets::setDelay(format("templates/tower/pets/{}", name), 0);
    EXPECT_EQ(shown(player), 3u);
    EXPECT_EQ(shown(bot), 3u);
    // The same number of copies as before the changes: no late model was left over.
    EXPECT_EQ(Assets::liveCopies(), copies);
}

TEST_F(TowerPetsTest, EarlierSavesLoseNothing) {
    writeSave("Game.Pet.DataPet", R"(
        petData: { pet_1a1: { isSummoned: true } }
        petDataSingle: [{ UUID: t1, ID: pet_1a2, lvCraft: 2, isLocked: true, isDirty: true }, { UUID: t2, ID: pet_1b1, lvCraft: 0, isLocked: false, isDirty: false }]
        equipPets: [t1, "", t2], bestSummoned: { 1: { Type1: { Common: pet_1a2 } } }, hatchedEggCount: { 1: { Type1: 7 } }
        protectedSummon: false, summonedCommonStreak: 2)");
    writeSave("Game.DataInventory", R"(slotPets: [t1, "", t2], notifyNewPet: true)");
    CDataBlockHelper::eventDelete();
    // Saving writes the old fields in the present form: names get an underscore, the list of pets
    // becomes a map by UUID, and the count of equipped ones is added.
    DataInventory::Save();
    EXPECT_EQ(readSave("Game.Pet.DataPet"),
              R"({"_initialized":true,"_bestSummoned":{"1":{"Type1":{"Common":"pet_1a2"}}},)"
              R"("_petData":{"pet_1a1":{"_isSummoned":true}},"_petDataSingle":{)"
              R"("t1":{"_UUID":"t1","_ID":"pet_1a2","_isLocked":true,"_lvCraft":2,"_isDirty":true},)"
              R"("t2":{"_UUID":"t2","_ID":"pet_1b1","_isLocked":false,"_lvCraft":0,"_isDirty":false}},)"
              R"("_equipPets":["t1","","t2"],"_equippedCount":2,"_hatchedEggCount":{"1":{"Type1":7}},)"
              R"("_summonedCommonStreak":2,"_protectedSummon":false})");
    EXPECT_EQ(bag().SlotPets().size(), 60u);
    EXPECT_EQ(at(0) + at(1) + at(2), "t1t2");
    EXPECT_TRUE(bag().NotifyNewPet().value());
    EXPECT_TRUE(readSave("Game.DataInventory")
                    .starts_with(R"({"_initialized":true,"_slotPets":[{"PetUUID":"t1","IsMarkedForDelete":false},)"));
}

// As somebody may have written it, or a later version of the game.
TEST_F(TowerPetsTest, OddSavesArePlayable) {
    Value owned = Value::list(), places = Value::list(), save = Value::map();
    auto own = [&](const std::string& uuid, const char* ID, int level) {
        Value pet = Value::map();
        pet.set("UUID", uuid), pet.set("ID", ID), pet.set("lvCraft", level);
        owned.add(pet);
    };
    own("a", "pet_1a2", 7), own("a", "pet_1a1", -3), own("newer", "not_yet_known", 0);
    for (const char* uuid : {"gone", "a", "a", "newer", "newer"}) places.add(uuid);
    auto begin = [&] {
        save.set("petDataSingle", owned), save.set("equipPets", places);
        Files(saves()).replace("Game.Pet.DataPet", encodeRecord(save));
        CDataBlockHelper::eventDelete();
        DataInventory::instance();
    };
    begin();
    // Both records with the uuid a are kept as pets, which makes three with the unknown kind. Of
    // the five names to equip one remains: gone has no pet, a counts once, and the unknown kind
    // can't go along.
    EXPECT_EQ(bag().PetSlotCount(), 3);
    EXPECT_EQ(pets().EquippedCount(), 1);
    EXPECT_EQ(pets().GetTotalCoinFactor(), 1.5 * 3); // no pet is bigger than the biggest
    for (int i = 0; i < 1000; i++) own(format("u{}", i), "pet_1a1", 0);
    // 1003 records are too many for 60 places; a, who is equipped, is kept, and the last one is
    // dropped.
    begin();
    EXPECT_EQ(bag().PetSlotCount(), 60);
    EXPECT_TRUE(pets().GetSingle("a"));
    EXPECT_FALSE(pets().GetSingle("u999"));
}
