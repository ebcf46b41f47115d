// Offers a pet that hatches from no egg. Each one that is bought is another of its kind.
//
//   class ZTL_Pet_Special_Showroom : public PetStall {
//       COMPONENT(ZTL_Pet_Special_Showroom, PetStall)
//       PetKeeper& Pets() const override { return Game::Data_ZTL_Pet::instance(); }
//   };
#pragma once
#include "game/market/goods/OfferStall.h"
#include "game/market/pets/PetKeeper.h"

class PetStall : public OfferStall {
    COMPONENT(PetStall, OfferStall)
public:
    // For all offers: who comes goes along if it is good enough.
    static void Give(PetKeeper& pets, const Ref<EggPet>& kind);

    // Given, and not called by the game yet
    void LoadPet(const Ref<EggPet>& pet) { Load(pet->Shown(), pet->CoinFactorMsg()); }

protected:
    virtual PetKeeper& Pets() const = 0;
    Ref<EggPet> Config() const { return _petConfig; }

private:
    Showpiece Thing() const override { return _petConfig->Shown(); }
    std::string Value() const override { return _petConfig->CoinFactorMsg(); }
    std::string_view Noun() const override { return "pet"; }
    Ref<Template> ConfirmPopup() const override { return Pets().Catalogue().PopupConfirm(); }
    bool CanReceive() const override;
    std::function<void()> Reward() const override {
        return [&pets = Pets(), kind = _petConfig] { Give(pets, kind); };
    }

    Ref<EggPet> _petConfig;
};
