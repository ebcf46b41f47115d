// Eggs of the rocket spaces. Whichever is bought, a pet of the present space hatches.
#pragma once
#include "game/market/eggs/EggPetHatchery.h"
#include "game/market/eggs/HatchPopup.h"
#include "game/market/eggs/HatchStage.h"

class ZTL_Egg_Config : public EggPetMachine {
    ASSET(ZTL_Egg_Config, EggPetMachine)
};

class ZTL_Gacha_Static : public EggPetHatchery {
public:
    static ZTL_Gacha_Static& Instance();

    bool HasRoom() const override;
    CValue<bool>& IsFast() override;

private:
    PetCatalogue& Catalogue() const override;
};

class ZTL_Gacha_Popup : public HatchPopup {
    COMPONENT(ZTL_Gacha_Popup, HatchPopup)
    Hatchery& Eggs() const override { return ZTL_Gacha_Static::Instance(); }
    void onCreate() override;
    void OnClosed() override;
};
struct Event_ZTL_Gacha_Popup_Opened {};

class ZTL_Gacha_Manager : public HatchStage {
    COMPONENT(ZTL_Gacha_Manager, HatchStage)
    Hatchery& Eggs() const override { return ZTL_Gacha_Static::Instance(); }
};
