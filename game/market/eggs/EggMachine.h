// A machine whose eggs hold pets: what one costs, and how likely each rarity is.
#pragma once
#include "engine/scene/Asset.h"
#include "game/core/numbers/CompactNumber.h"
#include "game/hub/shared/CurrencyType.h"
#include "game/hub/shared/RarityType.h"

class PetCatalogue;
class Template;

struct GachaRate {
    RECORD(GachaRate)
    RarityType Rarity = RarityType::Common;
    float Rate = 0; // percent
};
using Rarity_Gacha_Config = GachaRate; // content calls its fields Type and Probability

class EggMachine : public Asset {
    ASSET(EggMachine, Asset)
public:
    ::CurrencyType CurrencyType = ::CurrencyType::Coin;
    CompactNumber Cost{"1K"};
    Ref<Template> Egg; // carries an Egg; without one pets come at once
    std::vector<GachaRate> Rates;

    virtual RarityType GetRandomRarity() const; // each as likely as its rate; None without any
    double CostConverted() const { return Cost.Number(); }
    bool CanAfford() const;
    bool Pay() const; // false, and nothing taken, when the wallet holds less
    void GiveBack() const;

    // Names what it shows although no pet of that world hatches from it.
    void CheckPets(const PetCatalogue& pets, int world, int egg) const;

private:
    void OnInitialize() override;
};
