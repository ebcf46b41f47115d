#include "game/hub/shared/FactoryPrototype.h"

#include "engine/scene/Template.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/offers/Currency_GetMore.h"

DESCRIBE(FactoryPrototype) {
    FIELDS(_vfxSmoke, _vfxGroundCrack, _popupMoreCoin, _popupMoreGem, _popupConfirm, _popupChest, _popupRewardNoBG,
           _debugPopup, _ratingView, _ratingPopup, _viewGameplay, _viewGameplayDigMode, _tutorialArrow,
           _tutorialFocusPointer, _tutorialFocusMessage)
}

static Ref<Currency_GetMore> open(Ref<Template> offer) {
    Ref<Popup> popup = PopupManager::Create(offer);
    return popup ? popup->get<Currency_GetMore>() : nullptr;
}
Ref<Currency_GetMore> FactoryPrototype::CreateMoreCoin() { return open(all()._popupMoreCoin); }
Ref<Currency_GetMore> FactoryPrototype::CreateMoreGem() { return open(all()._popupMoreGem); }
