/*
 * Shows the pet of one stand and carries out its purchase. UpdateUI remembers the stand and fills
 * in the window; ShowPrice does the part that depends on the player's means and runs again when an
 * item is added. TryToBuyPet leads to Buy, directly or after a video, and Buy ends in the hatching
 * show or in the popup for a lacking currency.
 */
#include "game/bubblegum/pets/PetShopUIUpdater.h"

#include "engine/ui/elements/Shape.h"
#include "game/bubblegum/pets/PetStorageItemUI.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/bubblegum/shop/Prices.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/lessons/HandHint.h"
#include "game/toolkit/extensions/Numbers.h"

namespace Game::Pelodrin::Pets::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(PetShopUIUpdater) {
    NEEDED(portrait, priceIcon, petNameText, rarityTexts, priceText, priceDescriptionContainer, normalBuyTextContainer)
    NEEDED(adDescriptionContainer, buyButtonAdContainer, popupAnimator, currencyAdPopup, buyButton, handBuy, handClose)
    FIELDS(eggHatchingVisual)
    OPERATIONS(TryToBuyPet)
    d.ignored("petIcon"); // its portrait
}

void PetShopUIUpdater::UpdateUI(Ref<PetShopGameLogic> petGameLogic) {
    // Has to be set before ShowPrice, which reads it. Hiding the window doesn't clear it.
    _petGameLogic = petGameLogic;
    popupAnimator->Show(true);

    const Pets::PetSO& pet = *petGameLogic->PetSO();
    portrait->Show(pet);
    petNameText->setText(pet.ItemName());
    rarityTexts->setText(nameOf(pet.Rarity()));
    rarityTexts->setColor(Gacha::EggHatchingVisual::GetRarityColor(pet.Rarity()));
    const bool isPriced = !pet.Price().empty();
    priceDescriptionContainer->setActive(isPriced);
    normalBuyTextContainer->setActive(isPriced);
    adDescriptionContainer->setActive(!isPriced);
    buyButtonAdContainer->setActive(!isPriced);
    ShowPrice();
}

void PetShopUIUpdater::onFirstFrame() {
    PlayerDataManager::Instance()->onItemAdded.add(this, &PetShopUIUpdater::ShowPrice);
    if (!eggHatchingVisual) eggHatchingVisual = Gacha::EggHatchingVisual::Instance();
}

void PetShopUIUpdater::ShowPrice() {
    // An item may be added before any stand has opened the window.
    if (!_petGameLogic) return;
    const Items::ItemAmounts& price = _petGameLogic->PetSO()->Price();
    priceIcon->object().setActive(!price.empty());
    const bool isPayable = price.empty() || _petGameLogic->CanAffordPet();
    handBuy->ShowWhile(isPayable);
    handClose->ShowWhile(!isPayable);
    buyButton->setCandy(price.empty() ? "grape" : isPayable ? "leaf" : "stone");
    // Returns here because the lines below read the first entry of the price, and an empty price
    // has none.
    if (price.empty()) return priceText->setText("Free");
    priceIcon->setSprite(price.begin()->first->IconSprite());
    priceText->setText(Jorrin::JorrinFramework::ExtensionMethods::SeparateNumberWithComma(price.begin()->second));
    Game::Pelodrin::Shop::ShowPriceColor(*priceText, price);
}

void PetShopUIUpdater::TryToBuyPet() {
    if (!_petGameLogic || eggHatchingVisual->IsPlaying()) return; // one egg after the other
    // Nobody watches a video for a pet that he can't pay.
    if (!_petGameLogic->WatchAdToGetPet() || !_petGameLogic->CanAffordPet()) return Buy(_petGameLogic);
    // The window may be opened for another stand while the video runs, so the stand and its pet
    // are captured now and the reward goes by them.
    AdsHelper::ShowRewarded(
        [self = Ref<PetShopUIUpdater>(this), from = _petGameLogic, pet = _petGameLogic->PetSO()](bool isRewarded) {
            if (!isRewarded) return;
            if (self && from) return self->Buy(from);
            // With the window or the stand gone, there is no show. Only a pet without a price is
            // handed over, since here nothing has been paid.
            if (pet->Price().empty()) PlayerDataManager::Receive(pet, 1);
        },
        "PLD_Shop_Pet_Ad");
}

void PetShopUIUpdater::Buy(Ref<PetShopGameLogic> from) {
    if (Ref<Pets::PetSO> pet = from->TryToBuyPet()) {
        eggHatchingVisual->PlayHatchingAnimation(pet, from->EggSO());
        return popupAnimator->Hide(true);
    }
    // Reads the first entry, so it counts on a payment that failed having a price that isn't
    // empty.
    currencyAdPopup->Show(from->PetSO()->Price().begin()->first);
    logWarning("Not enough resources to buy the pet.");
}

} // namespace Game::Pelodrin::Pets::Shop
