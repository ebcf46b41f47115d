// Popups, views and effects that several minigames share.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/core/components/AssetSingleton.h"

class Currency_GetMore;

class FactoryPrototype : public AssetSingleton<FactoryPrototype> {
    ASSET(FactoryPrototype, Asset)
public:
    static Ref<Currency_GetMore> CreateMoreGem(); // opens the offer to watch an ad for some

    static Ref<Template> PopupConfirm() { return all()._popupConfirm; } // carries UIPopupConfirm
    static Ref<Template> Opened() { return all()._opened; }             // over a card whose lock bursts
    static Ref<Template> Grown() { return all()._grown; }               // over that of a pet that has become big
    static Ref<Template> DebugPopup() { return all()._debugPopup; }
    static Ref<Template> PopupChest() { return all()._popupChest; }
    static Ref<Template> PopupRewardNoBG() { return all()._popupRewardNoBG; } // of what came out of it
    static Ref<Template> RatingPopup() { return all()._ratingPopup; }
    static const AssetRef& ViewGameplay() { return all()._viewGameplay; }               // of the tower
    static const AssetRef& ViewGameplayDigMode() { return all()._viewGameplayDigMode; } // of digging and bombing
    static Ref<Template> TutorialArrow() { return all()._tutorialArrow; }
    static Ref<Template> TutorialFocusPointer() { return all()._tutorialFocusPointer; }

    // Given, and not called by the game yet
    static Ref<Currency_GetMore> CreateMoreCoin();              // the same for coins
    static Ref<Template> VfxSmoke() { return all()._vfxSmoke; } // of a hard landing
    static Ref<Template> VfxGroundCrack() { return all()._vfxGroundCrack; }
    static const AssetRef& RatingView() { return all()._ratingView; }
    static Ref<Template> TutorialFocusMessage() { return all()._tutorialFocusMessage; }

private:
    static FactoryPrototype& all() { return only<FactoryPrototype>(); }

    Ref<Template> _vfxSmoke, _vfxGroundCrack;
    Ref<Template> _popupMoreCoin, _popupMoreGem, _popupConfirm, _debugPopup, _popupChest, _popupRewardNoBG;
    Ref<Template> _opened, _grown;
    AssetRef _ratingView;
    Ref<Template> _ratingPopup;
    AssetRef _viewGameplay, _viewGameplayDigMode;
    Ref<Template> _tutorialArrow, _tutorialFocusPointer, _tutorialFocusMessage;
};
