/*
 * Sells a pet and serves the components round its stand. One opens and closes the window for it,
 * one decides whether a way should lead there, and one shows the pet with its name. They all hold
 * the same PetShopGameLogic, and payment is taken in its TryToBuyPet.
 */
#include "game/bubblegum/pets/PetShopGameLogic.h"

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "game/bubblegum/pets/EggHatchingVisual.h"
#include "game/bubblegum/pets/PetShopUIUpdater.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/sdk/TavroSdk.h"

namespace Game::Pelodrin::Pets::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(PetShopGameLogic) {
    NEEDED(petSO, eggSO)
    FIELDS(watchAdToGetPet)
}
DESCRIBE(PetShopTrigger) {
    NEEDED(petShopGameLogic)
    FIELDS(petShopUI)
}
DESCRIBE(WayToPet) { NEEDED(petShopGameLogic) }
DESCRIBE(PetShopVisual) { NEEDED(petContainer, petNameText, petRarityText, petGameLogic) }

bool PetShopGameLogic::CanAffordPet() const { return PlayerDataManager::Instance()->CanAfford(petSO->Price()); }

Ref<Pets::PetSO> PetShopGameLogic::TryToBuyPet() {
    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    // Payment comes before the pet is added, so a null result means that none was handed over.
    if (!player->SpendItems(petSO->Price())) return nullptr;
    TavroSdk::LogEvent("PLD_Shop_Pet_" + petSO->ItemName());
    player->AddToInventory(petSO, 1);
    return petSO;
}

void PetShopTrigger::Open() {
    // Close uses the window found here, so Open has to come first where none is named.
    if (!petShopUI) petShopUI = PetShopUIUpdater::Instance();
    petShopUI->UpdateUI(petShopGameLogic);
}
void PetShopTrigger::Close() { petShopUI->HidePopup(); }

bool WayToPet::IsWorthIt() const {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    // One failed test is enough to say no: a full storage or a single owned copy rules out even a
    // pet that he can afford.
    return !_isKnown && !petShopGameLogic->WatchAdToGetPet() && petShopGameLogic->CanAffordPet() &&
           !player->IsStorageFull() && !player->GetItemCount(*petShopGameLogic->PetSO());
}

void PetShopVisual::onFirstFrame() {
    const Pets::PetSO& pet = *petGameLogic->PetSO();
    World::instantiate(pet.PetPrototype(), petContainer)->setLocalScale(vec3(1.5f));
    petNameText->setText(pet.ItemName());
    petRarityText->setText(nameOf(pet.Rarity()));
    petRarityText->setColor(Gacha::EggHatchingVisual::GetRarityColor(pet.Rarity()));
}
void PetShopVisual::onFrame() { petContainer->turn({0, 100 * gameClock.deltaTime, 0}); }

} // namespace Game::Pelodrin::Pets::Shop
