// The places in the worlds where pets are to be had: eggs, and one special pet.
#pragma once
#include "game/dig/eggs/DigMode_Gacha_Static.h"
#include "game/dig/scene/CVK_Character.h"
#include "game/market/goods/FirstVisit.h"
#include "game/market/goods/OfferStall.h"

namespace DiggerMode::Pet {

class DigMode_Stand_Pet_Shop : public EggStall, public CVK_ICharacterCollidable {
    COMPONENT(DigMode_Stand_Pet_Shop, EggStall)
public:
    Ref<EggGachaConfig> Config() const { return _config; }
    Ref<EggMachine> Machine() const override { return _config; }

    // Given, and not called by the game yet
    Ref<EggGachaConfig> GachaConfig() const { return _config; }
    static void ClosePetShop();

private:
    Hatchery& Eggs() const override { return DigMode_Gacha_Static::Instance(); }
    const PetCatalogue& Catalogue() const override { return PetFactory::instance(); }
    void OnTriggerEnterFunc(CVK_Character& character) override;
    void OnTriggerExitFunc(CVK_Character& character) override;

    Ref<EggGachaConfig> _config;
};

// Before an egg: leads there whoever comes home, can pay for it, and has room for a pet.
class NextEgg : public FirstVisit {
    COMPONENT(NextEgg, FirstVisit)
public:
    NextEgg() { _returns = true; }

private:
    bool IsDue() const override;

    Ref<DigMode_Stand_Pet_Shop> _stall;
};

class DigMode_Stand_Pet_Special : public OfferStall, public CVK_ICharacterCollidable {
    COMPONENT(DigMode_Stand_Pet_Special, OfferStall)
public:
    // Given, and not called by the game yet
    void LoadPet(const Ref<PetConfig>& pet) { Load(pet->Shown(), "x" + pet->CoinFactor.Text()); }

private:
    Showpiece Thing() const override { return _petConfig->Shown(); }
    std::string Value() const override { return "x" + _petConfig->CoinFactor.Text(); }
    std::string_view Noun() const override { return "pet"; }
    Ref<Template> ConfirmPopup() const override { return PetFactory::instance().PopupConfirm(); }
    bool CanReceive() const override;
    std::function<void()> Reward() const override;
    void OnTriggerEnterFunc(CVK_Character& character) override;
    void OnTriggerExitFunc(CVK_Character& character) override;

    Ref<PetConfig> _petConfig;
};

} // namespace DiggerMode::Pet
