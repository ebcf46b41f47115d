// The window of all egg stands: what a hatch costs, what it may bring, and hatching on and on.
#pragma once
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "game/bubblegum/pets/EggHatchingGameLogic.h"
#include "game/bubblegum/pets/EggHatchingVisual.h"
#include "game/bubblegum/shop/CurrencyAdPopup.h"
#include "game/hub/lessons/HandHint.h"
#include "game/market/eggs/LivingEgg.h"

namespace Game::Pelodrin::Pets::Gacha {

// A pet that may hatch, with its chance. It is a shadow until the player owns one.
class PetHatchingItemUIUpdater : public Component {
    COMPONENT(PetHatchingItemUIUpdater, Component)
public:
    void Setup(Ref<PetSO> pet, float chance);

private:
    std::vector<CandyName> rarityBackgrounds;
    Ref<Image> petIcon;
    Ref<Text> petChanceText;
    Ref<Shape> rarityBackground;
};

class EggHatchingUIUpdater : public Jorrin::JorrinFramework::Singleton<EggHatchingUIUpdater> {
    COMPONENT(EggHatchingUIUpdater, Singleton<EggHatchingUIUpdater>)
public:
    void UpdateUI(Ref<EggHatchingGameLogic> eggGameLogic); // opens it for a stand
    void HidePopup();
    void TryHatchEgg();
    void AutoHatchEgg(); // after a video; each egg is paid as always
    void StopAutoHatch();

private:
    void onFirstFrame() override;
    void ShowPrice();
    void ShowChances();
    void StartAutoHatch();
    void GoOn(); // after a show

    Ref<SceneObject> petsGridParent;
    Ref<Template> petItemPrototype;
    Ref<Text> eggNameText, eggPriceText;
    Ref<Image> eggPicture, priceIconImage;
    Ref<Shape> hatchButtonImage;
    CandyName canAffordImage, cantAffordImage;
    Ref<SavedUp> saved; // on the button, while he can't pay
    Ref<LivingEgg> egg;
    Ref<SceneObject> autoHatchButton;     // not needed for his first egg
    Ref<SceneObject> stopAutoHatchButton; // in front of the show
    Ref<HandHint> handHatch, handClose;   // for newcomers: one while he can pay, the other while he can't
    Ref<CurrencyAdPopup> currencyAdPopup;
    SceneEvent onHatched; // one egg alone, and its show is over: the window stays closed until he comes again
    Ref<Jorrin::JorrinFramework::UI::PopupAnimator> popupAnimator;
    Ref<EggHatchingVisual> eggHatchingVisual; // the scene's own, unless another is named

    Ref<EggHatchingGameLogic> _eggGameLogic; // of the stand that he is at
    bool _isAutomatic = false;               // one egg after the other
};

} // namespace Game::Pelodrin::Pets::Gacha
