// A place where eggs of one type hatch, with their price over it: its popup is open for as long as the player stands
// there.
//
//   class MRV_Stand_Gacha_Eggs : public EggStall {
//       COMPONENT(MRV_Stand_Gacha_Eggs, EggStall)
//       PetCatalogue& Catalogue() const override { return Factory_MRV_Pet::instance(); }
//   };
//
// Its template extends market/egg_stall, and tells who comes.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/market/eggs/EggPetHatchery.h"
#include "game/market/goods/ShopStall.h"

class EggStall : public ShopStall {
    COMPONENT(EggStall, ShopStall)
public:
    Ref<EggPetMachine> Config() const { return _config; }

protected:
    virtual PetCatalogue& Catalogue() const = 0;

private:
    Ref<Template> ShopPopup() const override { return Catalogue().PopupGacha(); }
    void OnOpened(PopupPart& shop) override;
    void onFirstFrame() override { _txtCost->setText(_config->Cost); }

    Ref<EggPetMachine> _config;
    Ref<Text> _txtCost;
};
