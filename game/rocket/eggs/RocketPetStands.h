// The places beside a field where pets are to be had: eggs, and one special pet.
#pragma once
#include "game/market/goods/FirstVisit.h"
#include "game/market/pets/PetStall.h"
#include "game/rocket/eggs/ZTL_Gacha.h"
#include "game/rocket/flight/FlyerStall.h"
#include "game/rocket/flight/ZTL_AI_Static.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"

// Parts of an egg's price that he had before the flight he has just been paid for, and has now.
struct EggSavings {
    bool AreComplete() const { return before < 1 && now == 1; } // that flight has brought the last of it
    double before = 0, now = 0;
};

class ZTL_ShowRoom_Gacha_Egg : public FlyerStall<EggStall> {
    COMPONENT(ZTL_ShowRoom_Gacha_Egg, EggStall)
public:
    Ref<ZTL_Egg_Config> Config() const { return _config; }
    Ref<EggMachine> Machine() const override { return _config; }
    EggSavings Savings() const;
    Ref<PetKind> RandomGacha() const; // for others than the player: any rarity is as likely
    vec3 StandPoint() const;          // where these stand to look at it

private:
    Hatchery& Eggs() const override { return ZTL_Gacha_Static::Instance(); }
    const PetCatalogue& Catalogue() const override { return Factory_ZTL_Pet::instance(); }
    void onEnable() override { ZTL_AI_Static::AreaEggs.push_back(this); }
    void onDisable() override { std::erase(ZTL_AI_Static::AreaEggs, Ref<ZTL_ShowRoom_Gacha_Egg>(this)); }

    Ref<ZTL_Egg_Config> _config;
};

// What he saves for: the dearest that he can pay or has begun with, or else the cheapest. None once a whole company has
// hatched from the dearest, or while a new space awaits him. Each space has the cheapest stand first.
Ref<ZTL_ShowRoom_Gacha_Egg> NextEgg();

// Over eggs: leads there who comes from a flight with enough for the next one.
class NewEgg : public FirstVisit {
    COMPONENT(NewEgg, FirstVisit)
    void onFirstFrame() override;
    bool IsDue() const override;

    Ref<ZTL_ShowRoom_Gacha_Egg> _stall;
};

class ZTL_Pet_Special_Showroom : public TouchedStall<PetStall, ZTL_Character> {
    COMPONENT(ZTL_Pet_Special_Showroom, PetStall)
public:
    ZTL_Pet_Special_Showroom() { _scale = 1.5f; }
    using PetStall::Config;
    vec3 StandPoint() const;

private:
    PetKeeper& Pets() const override { return Game::Data_ZTL_Pet::instance(); }
    AdsPlacement VideoPlace() const override { return AdsPlacement::Zantrel_Map_ShopStand_PetSpecial_Unlock; }
    bool StaysForVideo() const override { return true; }
    void onEnable() override { ZTL_AI_Static::AreaPetSpecials.push_back(this); }
    void onDisable() override { std::erase(ZTL_AI_Static::AreaPetSpecials, Ref<ZTL_Pet_Special_Showroom>(this)); }
};
