/*
 * Tests hatching pets from egg machines and buying one at a stand, with the payments and dialogs
 * around it. DigMode_Gacha_Static is a shared instance with the current machine, the progress flag
 * and the best pets hatched, while PetData holds the pets owned and their limit. Some tests hatch
 * directly; others go through PetGachaSystem, which adds the price and the need for room, or post
 * an event. The dialog tests click buttons and let time pass, because an answer arrives only after
 * its dialog has closed.
 */
#include "engine/base/Format.h"
#include "engine/ui/elements/Button.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/eggs/DigMode_Gacha_Static.h"
#include "game/dig/eggs/EggGachaConfig.h"
#include "game/dig/eggs/PetGachaSystem.h"
#include "game/dig/pets/DigMode_UI_Confirm_Pet.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/worlds/DigWorldBlock.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/OfferStall.h"
#include "tests/hub/HubTest.h"

using namespace DiggerMode::Pet;

struct DigEggsTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        Game::DataMinigame::Type().setValue(MinigameType::Cavrosk);
    }
};

TEST_F(DigEggsTest, EggsHoldThePetsOfTheirWorld) {
    EggGachaConfig machine;
    // Common is the only rate, so the Epic at the fifth place can't come from this table; it
    // depends on how many eggs were hatched before.
    machine.Rates = {{RarityType::Common, 100}};
    std::string hatched;
    for (int i = 0; i < 6; i++)
        hatched += nameOf(DigMode_Gacha_Static::Instance().HatchPet(machine)->RarityType) + std::string(" ");
    EXPECT_EQ(hatched, "Common Common Common Common Epic Common "); // beginner's luck

    DiggerMode::DataDigMode_World::WorldIndex().setValue(3);
    // There is no best pet here although common ones have hatched already, because the record is
    // kept for each world. The next hatch fills it.
    EXPECT_EQ(DigMode_Gacha_Static::Instance().Best(machine, RarityType::Common), nullptr);
    Ref<PetKind> pet = DigMode_Gacha_Static::Instance().HatchPet(machine);
    EXPECT_EQ(pet->Map, 3);
    EXPECT_EQ(DigMode_Gacha_Static::Instance().Best(machine, RarityType::Common), pet);

    machine.EggType = DiggerMode::Pet::EggType::Special;
    EXPECT_EQ(DigMode_Gacha_Static::Instance().HatchPet(machine)->ID, "taffy"); // there is no common one
}

TEST_F(DigEggsTest, AnEggWithoutItsShowTakesNothingForNothing) {
    CValue<double>& coins = Game::DataCurrency::Get(CurrencyType::Coin);
    EggGachaConfig machine; // 1K
    machine.Rates = {{RarityType::Common, 100}};
    coins.setValue(999);
    // One coin short of 1000 is refused, and 2500 then leaves 1500. When the pets are full, this
    // must be noticed before coins are taken, so 1500 stays.
    EXPECT_FALSE(PetGachaSystem::RollGacha(machine, 2));
    coins.setValue(2500);
    EXPECT_EQ(PetGachaSystem::RollGacha(machine, 2)->Map, 2);
    EXPECT_EQ(coins.value(), 1500);
    while (PetData::HasRoom()) PetData::AddNewPet("cheepy");
    EXPECT_FALSE(PetGachaSystem::RollGacha(machine, 2));
    EXPECT_EQ(coins.value(), 1500);
}

TEST_F(DigEggsTest, WhoeverPostsAStartHatchesAnEgg) {
    // Camera, stage, machine and coins have to be in place before the post, for the pet is
    // expected as soon as Post returns, with no time run in between.
    World::instantiate(Template::fromText("eye", "tag: MainCamera\nCamera: {}"));
    World::instantiate(Template::load("templates/dig/egg_stage"));
    DigMode_Gacha_Static::Instance().MachineConfig = Asset::load<EggGachaConfig>("config/dig/eggs/normal_1");
    Game::DataCurrency::Get(CurrencyType::Coin).setValue(5000);
    StaticBus<EventGachaStart>::Post();
    EXPECT_EQ(PetData::GetAllPets().size(), 1u);
    EXPECT_TRUE(DigMode_Gacha_Static::Instance().IsInProgress.value());
    // Having the pet doesn't end the show; the flag stays up until the exit event.
    StaticBus<EventGachaExit>::Post();
    EXPECT_FALSE(DigMode_Gacha_Static::Instance().IsInProgress.value());
}

TEST_F(DigEggsTest, AllMachinesHoldWhatTheyShow) {
    for (int world = 1; world <= 4; world++) {
        // The rare machine is looked up in each world, since the same config draws from other pets
        // there. A rarity with a rate but no pets would be promised and could not come out.
        for (const std::string& egg : {format("normal_{}", world), std::string("rare")}) {
            Ref<EggGachaConfig> machine = Asset::load<EggGachaConfig>("config/dig/eggs/" + egg);
            for (const GachaRate& rate : machine->Rates)
                EXPECT_FALSE(PetFactory::instance().GetGacha(world, machine->EggType, rate.Rarity).empty()) << egg;
        }
    }
}

TEST_F(DigEggsTest, ThePetDialogTellsTheAnswerWhenItHasGone) {
    for (const char* button : {"Yes", "No", "Close"}) {
        std::string answer;
        // Notes the word with the number of popups at that moment, so yes0 means that the dialog
        // had already gone. The word is copied because the inner function outlives this call.
        auto told = [&](const char* word) {
            return [&answer, word] { answer += format("{}{}", word, PopupManager::Count()); };
        };
        Ref<SceneObject> dialog = &DigMode_UI_Confirm_Pet::Create({{.OnConfirm = told("yes"), .OnRefuse = told("no")},
                                                                   PetFactory::instance().Get("mango")})
                                       ->object();
        run(1);
        dialog->find(button)->get<Button>()->_onClick();
        // The click clears the shared pointer at once, while the answer still waits for the dialog
        // to go.
        EXPECT_FALSE(DigMode_Static::PopupConfirmPet);
        EXPECT_EQ(answer, "");
        run(1);
        // Close counts as a refusal. A second answer would show as well, as in no0no0.
        EXPECT_EQ(answer, std::string(button) == "Yes" ? "yes0" : "no0");
    }
}

TEST_F(DigEggsTest, NobodyPaysForAPetWithoutRoom) {
    CValue<double>& gems = Game::DataCurrency::Get(CurrencyType::Gem);
    // Exactly the price of the stand, so a payment shows as 0.
    gems.setValue(20);
    Ref<SceneObject> stand = World::instantiate(Template::fromText("stand", R"(
        /Thing: {}, /Name.Text: {}, /Value.Text: {}
        DigMode_Stand_Pet_Special: { petConfig: config/dig/pets/beep, unlockType: Gem, unlockCurrency: 20, container: /Thing, txtName: /Name, txtValue: /Value }
    )"));
    while (PetData::HasRoom()) PetData::AddNewPet("cheepy");
    stand->get<OfferStall>()->OnPlayerEnter();
    run(1);
    // This needs an open dialog, since it goes through the shared pointer. The second call relies
    // on the first having left it open: without room, Yes neither pays nor closes.
    auto sayYes = [] { DigMode_Static::PopupConfirmPet->object().find("Yes")->get<Button>()->_onClick(); };
    sayYes();
    run(1);
    EXPECT_EQ(gems.value(), 20);
    PetData::RemovePet(PetData::GetAllPets().front().UUID);
    sayYes();
    run(1);
    EXPECT_EQ(gems.value(), 0);
    EXPECT_TRUE(PetData::IsUnlocked("beep"));
}
