/*
 * Takes the price of an egg from the player, draws a pet by chance and gives it to him. The
 * stand's trigger hands its logic to the window, which calls TryHatchEgg on it. The way to the egg
 * and the price above it only read from the same logic. What the player has and can pay comes from
 * PlayerDataManager in each case.
 */
#include "game/bubblegum/pets/EggHatchingGameLogic.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/bubblegum/pets/EggHatchingUIUpdater.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/market/goods/SavedUp.h"
#include "game/sdk/TavroSdk.h"
#include "game/toolkit/extensions/Numbers.h"

namespace Game::Pelodrin::Pets::Gacha {

using PlayerData::PlayerDataManager;

DESCRIBE(PetChanceData) { NEEDED(pet, chance) }
DESCRIBE(EggSO) { NEEDED(eggPrototype, petChances) }
DESCRIBE(EggHatchingGameLogic) {
    NEEDED(eggData)
    FIELDS(onPetHatched)
}
DESCRIBE(EggHatchingTrigger) {
    NEEDED(eggGameLogic)
    FIELDS(eggUI)
}
DESCRIBE(WayToEgg) { NEEDED(eggGameLogic) }
DESCRIBE(EggModelPriceUIUpdater) { NEEDED(eggGameLogic, eggPriceText, saved) }

bool EggHatchingGameLogic::CanAffordEgg() const { return PlayerDataManager::Instance()->CanAfford(eggData->Price()); }

Ref<PetSO> EggHatchingGameLogic::TryHatchEgg() {
    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    if (!player->SpendItems(eggData->Price())) return nullptr;
    TavroSdk::LogEvent("PLD_Gacha_Egg_" + eggData->ItemName());
    Ref<PetSO> pet = Roll();
    if (!pet) return nullptr;
    // Stored before the event, so that listeners find the pet among his things already. The show
    // counts on this too when it works out how many others of the kind he has.
    player->AddToInventory(pet, 1);
    onPetHatched(pet, eggData);
    return pet;
}

Ref<PetSO> EggHatchingGameLogic::Roll() const {
    const std::vector<PetChanceData>& chances = eggData->PetChances();
    if (chances.empty()) {
        logWarning("No pets configured for egg: " + eggData->address());
        return nullptr;
    }
    // The chances lie end to end from 0 to 100. With 70, 25 and 5, a roll of 80 is past 70 but
    // within 95, so the second pet hatches.
    const float roll = gameRandom.range(0.f, 100.f);
    float sum = 0;
    for (const PetChanceData& chance : chances)
        if (roll <= (sum += chance.Chance())) return chance.Pet();
    // Reached when the sum ends below the roll, through rounding or chances that make less than
    // 100. The last pet takes what remains.
    return chances.back().Pet();
}

void EggHatchingTrigger::Open() {
    if (!eggUI) eggUI = EggHatchingUIUpdater::Instance();
    eggUI->UpdateUI(eggGameLogic);
}
// Needs the eggUI that the scene names or that an earlier Open has found.
void EggHatchingTrigger::Close() { eggUI->HidePopup(); }

bool WayToEgg::IsWorthIt() const {
    constexpr int enough = 4, more = 2; // pets; eggs that he can pay for with each of them
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    const EggSO& egg = *eggGameLogic->EggData();
    // A pet that isn't welcome counts like one he owns, so it gives no reason to lead him here.
    const int friends = int(std::ranges::count_if(egg.PetChances(), [&](const PetChanceData& chance) {
        return player->GetItemCount(*chance.Pet()) > 0 || !player->IsPetWelcome(chance.Pet());
    }));
    const bool isAlone = player->EquippedPets().empty() && !player->IsPetWaiting(); // he needn't save for more room now
    // Without friends the price of one egg will do. With 3 he must be able to pay for 7, which is
    // 1 + 2 * 3, and with 4 the way rests for good. Whoever is alone passes without CanSpare.
    return friends < enough && gameClock.time >= _restsUntil &&
           !player->IsStorageFull() && // that is to be popped first
           (isAlone || NextSteps::CanSpare(egg.Price())) && player->CanAfford(egg.Price(), 1 + more * friends);
}
void WayToEgg::OnLeft() {
    constexpr double rest = 20; // seconds
    _restsUntil = gameClock.time + rest;
}

void EggModelPriceUIUpdater::onFirstFrame() {
    const Items::ItemAmounts& price = eggGameLogic->EggData()->Price();
    eggPriceText->setText(
        price.empty() ? "Free" : Jorrin::JorrinFramework::ExtensionMethods::ToShorthand(price.begin()->second, 0));
}
void EggModelPriceUIUpdater::onFrame() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    if (player) saved->ShowPart(player->SavedFor(eggGameLogic->EggData()->Price()));
}

} // namespace Game::Pelodrin::Pets::Gacha
