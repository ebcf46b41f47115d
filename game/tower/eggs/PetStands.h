// The places below a tower where pets are to be had: eggs, and one special pet.
#pragma once
#include "game/market/goods/ShopStall.h"
#include "game/market/pets/PetStall.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/eggs/MRV_Gacha_Static.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/pets/Factory_MRV_Pet.h"

class MRV_Stand_Gacha_Eggs : public ShopStall, public ITessarCharacterCollision {
    COMPONENT(MRV_Stand_Gacha_Eggs, ShopStall)
    Ref<Template> ShopPopup() const override { return Factory_MRV_Pet::instance().PopupGacha(); }
    void OnOpened(PopupPart& shop) override;
    void onFirstFrame() override { _txtCost->setText(_config->Cost); }
    void OnTriggerEnterFunc(TessarCharacter& character) override;
    void OnTriggerExitFunc(TessarCharacter& character) override;

    Ref<Egg_Gacha_Machine_Config> _config;
    Ref<Text> _txtCost;
};

class MRV_Stand_Pet_Special : public PetStall, public ITessarCharacterCollision {
    COMPONENT(MRV_Stand_Pet_Special, PetStall)
    PetKeeper& Pets() const override { return Game::Pet::DataPet::instance(); }
    void OnTriggerEnterFunc(TessarCharacter& character) override;
    void OnTriggerExitFunc(TessarCharacter& character) override;
};
