/*
 * Checks how pets are owned, equipped, merged, saved and shown in the two minigames that have
 * them, by calling the static pet functions and reading back their state. PetData works on the
 * pets of whichever minigame is selected, so a test that switches must know whose pets it is
 * asking about. A pet is named by the UUID it got when it was added, which also survives merging
 * and saving. Listeners on a StaticBus capture locals of their test, so they are unsubscribed
 * before it ends.
 */
#include "engine/base/Format.h"
#include "game/dig/pets/PetCraftingSystem.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/pets/PetEventBroadcaster.h"
#include "game/dig/pets/PetStatsController.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/pets/PetFollower.h"
#include "tests/Logged.h"
#include "tests/SaveFile.h"
#include "tests/hub/HubTest.h"

using namespace DiggerMode::Pet;
using Game::DataMinigame;
using enum MinigameType;

struct DigPetsTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        DataMinigame::Type().setValue(Cavrosk);
    }
    // Gives back the UUID and not the kind's ID, because several pets may share a kind. The new
    // pet is owned but not equipped.
    static std::string add(std::string_view ID) { return PetData::AddNewPet(ID)->UUID; }
    static void restart() { // after a kill: only what was saved is there
        // Drops the data blocks held in memory, so that whoever asks next gets them from the save.
        CDataBlockHelper::eventDelete();
        DataMinigame::Type().setValue(Cavrosk);
    }
};

TEST_F(DigPetsTest, EachMinigameHasItsOwnPets) {
    Logged log;
    add("cheepy");
    DataMinigame::Type().setValue(Dremlock);
    add("mango");
    add("mango");
    // Dremlock is still selected, so its two mangos are equipped and the cheepy of Cavrosk stays
    // out.
    PetData::EquipBestPets();
    for (auto [type, owned, equipped] : {std::tuple{Cavrosk, 1, 0}, {Dremlock, 2, 2}}) {
        DataMinigame::Type().setValue(type);
        EXPECT_EQ(PetData::GetAllPets().size(), owned);
        EXPECT_EQ(PetData::EquippedCount(), equipped);
    }
    // Read before Olvestra is selected, as that is expected to log an error.
    EXPECT_EQ(log.errors(), "");
    // Olvestra has no pets. The call must end in an error and a count of 0, and the last check
    // shows that it didn't fall on Cavrosk instead, whose cheepy is still waiting to be equipped.
    DataMinigame::Type().setValue(Olvestra);
    PetData::EquipBestPets();
    EXPECT_EQ(PetData::EquippedCount(), 0);
    EXPECT_NE(log.errors().find("Unsupported MinigameType: Olvestra"), std::string::npos);
    DataMinigame::Type().setValue(Cavrosk);
    EXPECT_EQ(PetData::EquippedCount(), 0);
}

// The yard shows pets of minigames that aren't played.
TEST_F(DigPetsTest, PetsKeepTheirPlacesWhateverIsPlayed) {
    DataMinigame::Type().setValue(Dremlock);
    PetData::EquipPet(add("mango"));
    // Gives the save time to be written. After restart() Cavrosk is selected, so the mango has to
    // be found while another minigame is played.
    run(1);
    restart();
    // Asked of the block itself, because PetData would now answer for Cavrosk.
    EXPECT_EQ(BombMode::Pet::DataPet::instance().EquippedCount(), 1);
}

TEST_F(DigPetsTest, TheWeakestMakesRoom) {
    std::string told;
    auto came = StaticBus<EventPetEquipped>::Subscribe([&](auto& event) { told += format("+{}", event.SlotIndex); });
    auto left = StaticBus<EventPetUnequipped>::Subscribe([&](auto& event) { told += format("-{}", event.SlotIndex); });
    // The three places are filled in order, 0, 1 and 2, and each one is told.
    for (const char* ID : {"clover", "cheepy", "cheepy"}) EXPECT_TRUE(PetData::TryAutoEquipNewPet(add(ID)));
    const std::string fox = add("rusty");
    // With all places taken, the automatic way refuses, while EquipPet() below pushes somebody
    // out.
    EXPECT_FALSE(PetData::TryAutoEquipNewPet(fox));
    EXPECT_TRUE(PetData::EquipPet(fox));
    EXPECT_FALSE(PetData::EquipPet(fox));
    // The first three went to empty places. For the fox the first of the two equally weak cheepys
    // leaves place 1 and the fox takes it, hence "-1+1". The second EquipPet() with the same fox
    // fails and tells nothing.
    EXPECT_EQ(told, "+0+1+2-1+1");
    StaticBus<EventPetEquipped>::Unsubscribe(came);
    StaticBus<EventPetUnequipped>::Unsubscribe(left);
    // With the clover gone, the fox and two cheepys are left, just enough for three places. The
    // best pet comes first, so the fox moves from place 1 to place 0.
    PetData::RemovePet(PetData::GetEquipped(0)->value());
    PetData::EquipBestPets();
    EXPECT_EQ(PetData::GetEquippedPets()[0]->UUID, fox);
    EXPECT_EQ(PetData::EquippedCount(), 3);
}

TEST_F(DigPetsTest, ThreeEqualOnesMakeABigOne) {
    std::vector<std::string> pets;
    // The order of adding decides which pets are the oldest, and so which ones a merge uses up.
    for (const char* ID : {"cheepy", "cheepy", "mango", "cheepy", "cheepy"}) pets.push_back(add(ID));
    PetData::LockPet(pets[1]);
    for (int i : {1, 2, 4}) EXPECT_TRUE(PetData::EquipPet(pets[size_t(i)]));
    // There is only one mango, and "nobody" is no pet at all. A refused merge must use up nothing,
    // so all five are still there.
    EXPECT_FALSE(PetCraftingSystem::Craft(pets[2]));
    EXPECT_FALSE(PetCraftingSystem::Craft("nobody"));
    EXPECT_EQ(PetData::GetAllPets().size(), 5u);
    EXPECT_TRUE(PetCraftingSystem::Craft(pets[4])); // the oldest of them are used up, locked or not
    EXPECT_EQ(PetData::GetSingle(pets[4])->LvCraft, 1);
    EXPECT_FALSE(PetData::GetSingle(pets[0]) || PetData::GetSingle(pets[1]));
    EXPECT_TRUE(PetData::IsEquipped(pets[4]));
    // Places were held by pets 1, 2 and 4. Pet 1 was used up and its place is empty now, while pet
    // 4 kept its own through the merge.
    EXPECT_EQ(PetData::EquippedCount(), 2);
    // Now there are cheepys enough again, so pet 4 is refused because it can't grow further, not
    // for want of others. Pet 3 can still use the two new ones.
    add("cheepy"), add("cheepy");
    EXPECT_TRUE(PetFactory::instance().IsCraftMax(pets[4]));
    EXPECT_FALSE(PetCraftingSystem::CanCraft(pets[4]));
    EXPECT_TRUE(PetCraftingSystem::CanCraft(pets[3]));
}

TEST_F(DigPetsTest, BombersUseUpTheOldestHoweverBig) {
    DataMinigame::Type().setValue(Dremlock);
    std::vector<std::string> pets;
    for (int i = 0; i < 4; i++) pets.push_back(add("mango"));
    // Makes this one bigger without using up others, so that it differs from the three around it.
    PetData::GetSingle(pets[1])->Craft();
    // Here the size of those used up doesn't count: pets 0 and 1 go as the two oldest, though pet
    // 1 is bigger. Pet 3 and the grown pet 2 remain.
    EXPECT_TRUE(PetCraftingSystem::Craft(pets[2]));
    EXPECT_FALSE(PetData::GetSingle(pets[0]) || PetData::GetSingle(pets[1]));
    EXPECT_EQ(PetData::GetAllPets().size(), 2u);
}

TEST_F(DigPetsTest, EachPetThatGoesAlongMakesADigWorthMore) {
    Ref<SceneObject> digger = World::instantiate(Template::fromText("digger", "PetStatsController: {}"));
    auto multiplier = [&] { return digger->get<PetStatsController>()->GetCoinMultiplier(); };
    EXPECT_EQ(multiplier(), 1);
    const std::string fox = add("rusty"), cat = add("mango");
    // Owning pets isn't enough; only those equipped count.
    EXPECT_EQ(multiplier(), 1);
    PetData::EquipPet(fox);
    PetData::EquipPet(cat);
    // The shares are added up to 1.95. Multiplying them would give 1.7 * 1.25 = 2.125.
    EXPECT_NEAR(multiplier(), 1 + 0.7 + 0.25, 1e-6);
    add("rusty"), add("rusty");
    EXPECT_TRUE(PetCraftingSystem::Craft(fox));
    // Growing multiplies the whole 1.7 of the fox and not just its share of 0.7: 1.7 * 1.83 =
    // 3.111, and with the cat's 0.25 that makes 3.361. The two other foxes were used up.
    EXPECT_NEAR(multiplier(), 1.7 * 1.83 + 0.25, 1e-6);
}

TEST_F(DigPetsTest, TheBroadcasterTellsWhoItIsAbout) {
    std::string told;
    // The pointer is there only to let the compiler deduce News; it is null and never read.
    auto hear = [&]<class News>(News*) {
        return StaticBus<News>::Subscribe([&](News& news) { told += news.Config->ID + " "; });
    };
    const auto updated = hear((EventPetUpdated*)nullptr);
    const auto unlocked = hear((EventPetUnlocked*)nullptr);
    const auto selected = hear((EventPetShopItemSelected*)nullptr);
    const auto pet = [](const char* ID) { return PetFactory::instance().Get(ID); };
    PetEventBroadcaster::BroadcastPetSelected(pet("rusty"));
    PetEventBroadcaster::BroadcastPetUnlocked(pet("mango"));
    PetEventBroadcaster::BroadcastPetUpdated(pet("cheepy"));
    // The names come in the order of the broadcasts, not of the subscriptions. Each stands here
    // once, so no broadcast reaches two of the three events.
    EXPECT_EQ(told, "rusty mango cheepy ");
    StaticBus<EventPetUpdated>::Unsubscribe(updated);
    StaticBus<EventPetUnlocked>::Unsubscribe(unlocked);
    StaticBus<EventPetShopItemSelected>::Unsubscribe(selected);
}

TEST_F(DigPetsTest, PetsFollowWhoeverDigs) {
    for (const char* ID : {"cheepy", "cheepy", "cheepy"}) PetData::EquipPet(add(ID));
    Ref<SceneObject> player = World::instantiate(
        Template::fromText("player", "position: [20, 0, 0], CVK_Character.type: Player, DigMode_PetContainer: {}"));
    Ref<SceneObject> bot = World::instantiate(Template::fromText("bot", "CVK_Character: {}, DigMode_PetContainer: {}"));
    auto pets = [](const Ref<SceneObject>& digger) { return digger->getAllBelow<PetFollower>(); };
    run(0.1);
    EXPECT_EQ(pets(player).size(), 3u);
    // A bot may have one or two followers, so the number is kept to compare with later.
    const size_t botPets = pets(bot).size();
    EXPECT_TRUE(botPets == 1 || botPets == 2);
    PetEventBroadcaster::BroadcastPetEquipped("nobody", 3); // there is no such place
    // The pets in places 0 and 2 are used up for the one in place 1. One follower must be left to
    // the player, at the size of a grown pet, while the bot's followers have nothing to do with
    // his pets and stay as they were.
    EXPECT_TRUE(PetCraftingSystem::Craft(PetData::GetEquipped(1)->value()));
    run(0.1);
    ASSERT_EQ(pets(player).size(), 1u);
    EXPECT_NEAR(pets(player)[0]->object().scale().x, 1.35f, 1e-4f);
    EXPECT_EQ(pets(bot).size(), botPets);
}

TEST_F(DigPetsTest, PetsAreSavedWithWhatTheyCost) {
    auto coins = [] { return Game::DataCurrency::Get(CurrencyType::Coin).value(); };
    const std::string fox = add("rusty");
    PetData::EquipPet(fox);
    // Coins and pets have to survive together. If only one of them were saved, a kill could leave
    // the player with a pet he never paid for, or without both.
    Game::DataCurrency::Get(CurrencyType::Coin).setValue(7);
    run(1);
    restart();
    EXPECT_EQ(coins(), 7);
    EXPECT_TRUE(PetData::IsEquipped(fox));
}

TEST_F(DigPetsTest, EarlierSavesLoseNothing) {
    for (const std::string block : {"DiggerMode.Pet.DataPet", "BombMode.Pet.DataPet"}) {
        writeSave(block, R"(
            pets: [{ UUID: a, ID: cheepy, LvCraft: 1, IsLocked: true, isDirty: true }, { UUID: b, ID: mango, LvCraft: 0, IsLocked: false, isDirty: false }]
            equipPets: [b, "", a], protectedSummon: false, summonedCommonStreak: 3)");
        restart();
        DataPet::instance(), BombMode::Pet::DataPet::instance();
        DataPet::Save();
        // The old names have no underscore: they must still be read, though only the new ones are
        // written. The old save has no _equippedCount, so it has to be counted from the places,
        // where "b" and "a" make 2 and the empty one is left out. Empty places stay in the list,
        // or "a" would move from place 2 to place 1.
        EXPECT_EQ(readSave(block),
                  R"({"_pets":[{"UUID":"a","ID":"cheepy","LvCraft":1,"IsLocked":true,"_isDirty":true},)"
                  R"({"UUID":"b","ID":"mango","LvCraft":0,"IsLocked":false,"_isDirty":false}],)"
                  R"("_equipPets":["b","","a"],"_equippedCount":2,)"
                  R"("_protectedSummon":false,"_summonedCommonStreak":3})");
    }
}

// There were more places once.
TEST_F(DigPetsTest, WhoSitsBehindTheLastPlaceTakesNobodyElses) {
    writeSave("DiggerMode.Pet.DataPet", R"(
        pets: [{ UUID: a, ID: cheepy }, { UUID: b, ID: mango }, { UUID: c, ID: mango }, { UUID: d, ID: rusty }]
        equipPets: [a, "", b, c])");
    restart();
    // Only three places are left, so "c" in the fourth sits nowhere. Were it still counted, a, b
    // and c would seem to fill all three, and "d" would be refused although place 1 is empty.
    EXPECT_TRUE(PetData::TryAutoEquipNewPet("d"));
    EXPECT_EQ(PetData::GetEquipped(1)->value(), "d");
}

// As somebody may have written it, or a later version of the game.
TEST_F(DigPetsTest, OddSavesArePlayable) {
    Value pets = Value::list(), places = Value::list(), save = Value::map();
    auto own = [&](const std::string& uuid, const char* ID, int level) {
        Value pet = Value::map();
        pet.set("UUID", uuid), pet.set("ID", ID), pet.set("LvCraft", level);
        pets.add(pet);
    };
    // Two pets share the UUID "a", and the third is of a kind the game doesn't know. The places
    // below name "a" twice, the unknown one, and one that nobody owns.
    own("a", "mango", 7), own("a", "cheepy", 0), own("newer", "not_yet_known", 0);
    for (const char* uuid : {"a", "a", "newer", "gone"}) places.add(uuid);
    save.set("pets", pets), save.set("equipPets", places);
    auto begin = [&] {
        // Writes the record past the game's own saving; restart() then makes the game read it.
        Files(saves()).replace("DiggerMode.Pet.DataPet", encodeRecord(save));
        restart();
    };
    begin();
    EXPECT_EQ(PetData::GetAllPets().size(), 3u);
    // Of the four places only one counts, that of "a", and it counts once.
    EXPECT_EQ(PetData::EquippedCount(), 1);
    // The UUID leads to the first of the two pets, the mango. Its level stays 7 as saved, and its
    // worth comes to 1.25 * 1.4 = 1.75.
    EXPECT_EQ(PetData::GetSingle("a")->ID, "mango");
    EXPECT_EQ(PetData::GetSingle("a")->LvCraft, 7);
    EXPECT_NEAR(PetData::GetSingle("a")->Worth(), 1.25 * 1.4, 1e-6);
    PetData::EquipBestPets();
    EXPECT_EQ(PetData::EquippedCount(), 2);

    // Adds 10000 pets with levels from -9000 to 999. The list must be cut to 100, and "a", which
    // stands first and is equipped, must not be lost by that.
    for (int i = 0; i < 10000; i++) own(format("u{}", i), "cheepy", i - 9000);
    save.set("pets", pets);
    begin();
    EXPECT_EQ(PetData::GetAllPets().size(), 100u);
    EXPECT_EQ(PetData::EquippedCount(), 1);
    EXPECT_TRUE(PetData::GetSingle("a"));
}
