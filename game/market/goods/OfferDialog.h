// Asks whether the player wants what a stall offers: for gems, or for watching a video.
#pragma once
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/scenes/UIPopupConfirm.h"
#include "game/hub/shared/CurrencyType.h"
#include "game/market/goods/Showpiece.h"

// What is asked, and what follows. Minigames add the thing itself under a name of their own.
struct OfferInfo {
    std::string Title = "Unlock Confirm", Description;
    std::function<void()> OnConfirm, OnRefuse; // when the dialog has gone; ...
    bool StaysOpen = false;                    // ... or OnConfirm at once: it closes the dialog when all went well
    bool IsAds = false;                        // for a video
    bool IsAdvised = true;                     // a hand leads him to it once he can pay; not to what he would regret
    bool UseCurrency = false;                  // for a price, after which the description goes on; it stays open, too
    ::CurrencyType CurrencyType = ::CurrencyType::Gem;
    std::string CurrenyValue; // a compact number
    const std::string& CurrencyValue() const { return CurrenyValue; }
};

class HandHint;
class SavedUp;

class OfferDialog : public UIPopupConfirm {
    COMPONENT(OfferDialog, UIPopupConfirm)
public:
    void Construct(const OfferInfo& info, const Showpiece& thing);
    void Close(std::function<void()> next); // what was paid for is given when it has gone

protected:
    virtual void Present(const Showpiece& thing); // classes that override it call it first

private:
    void ShowPrice(const OfferInfo& info);

    Ref<Text> _txtName;
    Ref<SceneObject> _goPrice;
    Ref<SceneObject> _goGems; // how many he has, seen beside a price in gems
    Ref<Text> _txtPrice;
    Ref<Image> _priceIcon;
    Ref<SavedUp> _saved;    // on the button, while he can't pay
    Ref<HandHint> _handYes; // while he can pay; else another one shows him how to leave
    // One sentence serves both, alone and after the price, where these aren't given.
    Ref<SceneObject> _descNormal;   // seen without a price
    Ref<Text> _txtDecsCurrencyBack; // beside it
};
