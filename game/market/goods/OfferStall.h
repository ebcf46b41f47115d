// A place in the world that shows one thing, and offers it for gems or for a video to the player who comes near.
//
//   class DigMode_Stand_Pet_Special : public OfferStall {
//       COMPONENT(DigMode_Stand_Pet_Special, OfferStall)
//       Showpiece Thing() const override { return _petConfig->Shown(); }
//       std::string_view Noun() const override { return "pet"; }
//       std::function<void()> Reward() const override { return [pet = _petConfig] { ... }; }
//       ...
//   };
//
// Its template is a plinth like market/pet_stall, and tells who comes. What a shop sells too has a GoodStall.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/core/numbers/CompactNumber.h"
#include "game/hub/ads/AdsPlacement.h"
#include "game/hub/shared/CurrencyType.h"
#include "game/market/goods/FirstVisit.h"
#include "game/market/goods/ShopStall.h"
#include "game/market/goods/Showpiece.h"

class OfferDialog;
class Text;

class OfferStall : public ShopStall {
    COMPONENT(OfferStall, ShopStall)
public:
    bool IsUnlockCurrency() const { return _unlockType != UnlockType::Free && _unlockType != UnlockType::Ads; }
    double UnlockCurrencyCost() const; // in gems
    bool IsWithinReach() const;        // for gems that the player has by now, and good for him

    void LoadCurrent() { Load(Thing(), Value()); } // shows what it offers
    void StartIdleAnimation();
    void DisableModel(); // nothing stands here any more

    // What the player answers.
    void OnConfirm();
    void OnRefuse() {}

protected:
    virtual Showpiece Thing() const = 0;
    virtual std::string Value() const = 0;          // what it is worth to the player, below its name
    virtual std::string_view Noun() const = 0;      // "Watch Ad to get this pickaxe?"
    virtual Ref<Template> ConfirmPopup() const = 0; // carries an OfferDialog
    // Asked before anything is paid. Pets need a free place; who has none tells the player.
    virtual bool CanReceive() const { return true; }
    virtual bool IsOwned() const { return false; }    // nobody pays for the same thing twice
    virtual bool IsWorse() const { return false; }    // than what he uses
    virtual std::function<void()> Reward() const = 0; // gives what was paid for, also when the stall is gone by then
    virtual AdsPlacement VideoPlace() const { return AdsPlacement::Morvane_Map_ShopStand_PetSpecial_Unlock; }

    virtual bool StaysForVideo() const { return false; } // the dialog: who leaves too soon may try again

    float _scale = 2.25f; // of the model

    void onFirstFrame() override;
    void Load(const Showpiece& thing, std::string_view value);

    float _hoverAmplitude = 0.05f; // metres

private:
    Ref<Template> ShopPopup() const override { return ConfirmPopup(); }
    void OnOpened(PopupPart& popup) override;
    Ref<SceneObject> Shown() const override { return _model.model(); }
    void PlaceModel(Ref<SceneObject> model);

    Ref<SceneObject> _animated;  // turns and hovers
    Ref<SceneObject> _container; // holds the model
    Ref<Text> _txtName, _txtValue;
    UnlockType _unlockType = UnlockType::Ads; // coins, gems and cups stand for gems; all else for a video
    CompactNumber _unlockCurrency;            // the price in gems
    bool _enableRotate = true;
    float _rotateDuration = 2; // seconds of a full turn
    float _hoverSpeed = 2;     // ways up or down in a second

    ModelSlot _model;
    Ref<OfferDialog> _dialog;
};

// Before a stall like that: once he has the gems for what it offers.
class FirstOffer : public FirstVisit {
    COMPONENT(FirstOffer, FirstVisit)
    bool IsDue() const override { return _stall->IsWithinReach(); }

    Ref<OfferStall> _stall;
};
