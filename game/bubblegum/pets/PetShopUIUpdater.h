// The window of all pet shops: one pet, and what it costs.
#pragma once
#include "engine/ui/elements/Image.h"
#include "game/bubblegum/pets/EggHatchingVisual.h"
#include "game/bubblegum/pets/PetShopGameLogic.h"
#include "game/bubblegum/shop/CurrencyAdPopup.h"

class HandHint;
class Shape;

namespace Game::Pelodrin::Pets::Storage {
class PetPortrait;
}

namespace Game::Pelodrin::Pets::Shop {

class PetShopUIUpdater : public Jorrin::JorrinFramework::Singleton<PetShopUIUpdater> {
    COMPONENT(PetShopUIUpdater, Singleton<PetShopUIUpdater>)
public:
    void UpdateUI(Ref<PetShopGameLogic> petGameLogic); // opens it for a stand
    void HidePopup() { popupAnimator->Hide(true); }
    void TryToBuyPet(); // after a video, where the stand wants one

private:
    void onFirstFrame() override;
    void ShowPrice();
    void Buy(Ref<PetShopGameLogic> from);

    Ref<Storage::PetPortrait> portrait;
    Ref<HandHint> handBuy, handClose; // one while he can pay, the other while he can't
    Ref<Image> priceIcon;
    Ref<Shape> buyButton; // grey while the pet is too dear, purple when a video pays for it
    Ref<Text> petNameText, rarityTexts, priceText;
    // Shown for pets with a price, and for those without.
    Ref<SceneObject> priceDescriptionContainer, normalBuyTextContainer, adDescriptionContainer, buyButtonAdContainer;
    Ref<CurrencyAdPopup> currencyAdPopup;
    Ref<Jorrin::JorrinFramework::UI::PopupAnimator> popupAnimator;
    Ref<Gacha::EggHatchingVisual> eggHatchingVisual; // the scene's own, unless another is named

    Ref<PetShopGameLogic> _petGameLogic; // of the stand that it was opened for last
};

} // namespace Game::Pelodrin::Pets::Shop
