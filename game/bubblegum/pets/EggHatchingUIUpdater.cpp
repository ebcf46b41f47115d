/*
 * Fills the egg window for the stand that opened it and drives the hatching. UpdateUI sets
 * _eggGameLogic before anything else, as price and chances are read from it, and HidePopup clears
 * it, after which ShowPrice, TryHatchEgg and GoOn do nothing. A hatch runs from TryHatchEgg to the
 * stand's logic, which takes the pay, and on to the show. When the show ends, GoOn starts the next
 * egg if _isAutomatic is set, or else reports a single hatch.
 */
#include "game/bubblegum/pets/EggHatchingUIUpdater.h"

#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/Template.h"
#include "engine/tween/TweenSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/bubblegum/shop/Prices.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/market/goods/SavedUp.h"
#include "game/toolkit/extensions/Numbers.h"

namespace Game::Pelodrin::Pets::Gacha {

using PlayerData::PlayerDataManager;

DESCRIBE(PetHatchingItemUIUpdater) {
    NEEDED(rarityBackgrounds, petIcon, petChanceText, rarityBackground)
    d.ignored("petNameText"); // its picture says it
}
DESCRIBE(EggHatchingUIUpdater) {
    NEEDED(petsGridParent, petItemPrototype, eggNameText, eggPriceText, priceIconImage, hatchButtonImage)
    NEEDED(canAffordImage, cantAffordImage, stopAutoHatchButton, popupAnimator, currencyAdPopup)
    NEEDED(egg, eggPicture, autoHatchButton, handHatch, handClose, saved)
    FIELDS(onHatched, eggHatchingVisual)
    OPERATIONS(TryHatchEgg, AutoHatchEgg, StopAutoHatch)
}

void PetHatchingItemUIUpdater::Setup(Ref<PetSO> pet, float chance) {
    const bool isOwned = PlayerDataManager::Instance()->GetItemCount(*pet) > 0;
    petIcon->setSprite(pet->IconSprite());
    petIcon->setColor(isOwned ? Color(1, 1, 1) : Color(0, 0, 0));
    // Rounded to whole percents, so 12.5 reads 13% and the numbers in the window needn't add up to
    // 100.
    petChanceText->setText(format("{}%", std::lround(chance)));
    petChanceText->setColor(EggHatchingVisual::GetRarityColor(pet->Rarity()));
    // A list shorter than the rarities lends its last background to the higher ones. It must have
    // at least one entry.
    rarityBackground->setCandy(ForRarity(rarityBackgrounds, pet->Rarity()).name);
}

void EggHatchingUIUpdater::UpdateUI(Ref<EggHatchingGameLogic> eggGameLogic) {
    _eggGameLogic = eggGameLogic;
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    autoHatchButton->setActive(!player->EquippedPets().empty() || player->IsPetWaiting());
    popupAnimator->Show(true);
    // The model is read from the template's prototype, without placing an egg in the world. The
    // prototype therefore needs a ModelRenderer.
    egg->Show(eggGameLogic->EggData()->EggPrototype()->prototype().getBelow<ModelRenderer>(true)->model());
    ShowPrice();
    ShowChances();
}

void EggHatchingUIUpdater::HidePopup() {
    popupAnimator->Hide(true);
    // A show that is running still plays to its end, but GoOn then finds neither a series nor a
    // stand and stays quiet.
    StopAutoHatch();
    _eggGameLogic = nullptr;
}

void EggHatchingUIUpdater::onFirstFrame() {
    // Coins may come in while the window is open, and this brings its price colour, button and
    // hints up to date.
    PlayerDataManager::Instance()->onItemAdded.add(this, &EggHatchingUIUpdater::ShowPrice);
    if (!eggHatchingVisual) eggHatchingVisual = EggHatchingVisual::Instance();
    eggHatchingVisual->onHatchingAnimationComplete.add(this, &EggHatchingUIUpdater::GoOn);
}

void EggHatchingUIUpdater::GoOn() {
    if (_isAutomatic)
        TryHatchEgg();
    else if (_eggGameLogic)
        onHatched();
}

void EggHatchingUIUpdater::ShowPrice() {
    if (!_eggGameLogic) return;
    const EggSO& egg = *_eggGameLogic->EggData();
    eggNameText->setText(egg.ItemName());
    eggPicture->setSprite(egg.IconSprite());
    const bool isFree = egg.Price().empty();
    priceIconImage->object().setActive(!isFree);
    // Only the first item of a price gets a picture and a number, while CanAffordEgg goes by the
    // whole price.
    if (!isFree) priceIconImage->setSprite(egg.Price().begin()->first->IconSprite());
    eggPriceText->setText(
        isFree ? "Free"
               : Jorrin::JorrinFramework::ExtensionMethods::SeparateNumberWithComma(egg.Price().begin()->second));
    Shop::ShowPriceColor(*eggPriceText, egg.Price());
    const bool isPayable = _eggGameLogic->CanAffordEgg();
    hatchButtonImage->setCandy((isPayable ? canAffordImage : cantAffordImage).name);
    saved->object().setActive(!isPayable);
    saved->ShowPart(PlayerDataManager::Instance()->SavedFor(egg.Price()));
    handHatch->ShowWhile(isPayable);
    handClose->ShowWhile(!isPayable);
}

void EggHatchingUIUpdater::ShowChances() {
    for (Ref<SceneObject> cell : petsGridParent->children()) World::destroy(cell);
    // A copy, because Roll adds up the chances in the egg's own order, which sorting mustn't
    // change. The sort is stable: pets of one rarity keep that order among themselves.
    std::vector<PetChanceData> chances = _eggGameLogic->EggData()->PetChances();
    std::ranges::stable_sort(chances, {}, [](const PetChanceData& chance) { return chance.Pet()->Rarity(); });
    for (const PetChanceData& chance : chances)
        World::instantiate(petItemPrototype, petsGridParent)
            ->get<PetHatchingItemUIUpdater>()
            ->Setup(chance.Pet(), chance.Chance());
}

void EggHatchingUIUpdater::TryHatchEgg() {
    if (!_eggGameLogic || eggHatchingVisual->IsPlaying()) return; // one egg after the other
    if (Ref<PetSO> pet = _eggGameLogic->TryHatchEgg()) {
        // Only the window closes here. _eggGameLogic stays, so that GoOn can hatch at the same
        // stand again.
        popupAnimator->Hide(false);
        return eggHatchingVisual->PlayHatchingAnimation(pet, _eggGameLogic->EggData());
    }
    const Items::ItemAmounts& price = _eggGameLogic->EggData()->Price();
    if (!price.empty()) currencyAdPopup->Show(price.begin()->first);
    // Ends a series when the coins run out. If _isAutomatic stayed set, the next egg hatched by
    // hand would set the series going again.
    StopAutoHatch();
    logInfo("Failed to hatch egg - not enough coins");
}

void EggHatchingUIUpdater::AutoHatchEgg() {
    if (_eggGameLogic && !_eggGameLogic->CanAffordEgg()) return TryHatchEgg(); // which says what is missing
    AdsHelper::ShowRewarded(
        [self = Ref<EggHatchingUIUpdater>(this)](bool isRewarded) {
            // The player may have left the stand, or the window may be gone, by the time the video
            // ends. Then no series starts.
            const bool isStillThere = self && self->_eggGameLogic;
            if (isRewarded && isStillThere) self->StartAutoHatch();
        },
        "PLD_Gacha_AutoHatch");
}
void EggHatchingUIUpdater::StartAutoHatch() {
    _isAutomatic = true;
    stopAutoHatchButton->setActive(true);
    tween(scaleTo(stopAutoHatchButton, 1, 0.25f).ease(Ease::OutBack));
    // Only the first egg is hatched from here; the later ones follow from GoOn, each after the
    // show before it.
    TryHatchEgg();
}

void EggHatchingUIUpdater::StopAutoHatch() {
    _isAutomatic = false;
    // A button that is still growing would work against the shrinking, so its tweens end first. It
    // is switched off only once it has shrunk.
    Tween::killAll(stopAutoHatchButton);
    tween(scaleTo(stopAutoHatchButton, 0, 0.2f)).onComplete([button = stopAutoHatchButton] {
        if (button) button->setActive(false);
    });
}

} // namespace Game::Pelodrin::Pets::Gacha
