/*
 * Describes an egg machine to the content system, draws a rarity by the rates, and settles the
 * price with the wallet. Rates are checked for their sum when the asset is initialized, and
 * against the pet catalogue when asked.
 */
#include "game/market/eggs/EggMachine.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/Template.h"
#include "game/core/app/AppChance.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/pets/PetCatalogue.h"

DESCRIBE(GachaRate) {
    // Type and Probability lead to the same two members as Rarity and Rate.
    FIELDS(Rarity, Rate)
    d.field<RarityType>("Type", &Self::Rarity);
    d.field<float>("Probability", &Self::Rate);
}
DESCRIBE(EggMachine) { FIELDS(CurrencyType, Cost, Egg, Rates) }

// A sum off by up to 0.1 passes, so three rates of 33.33 give no warning; a larger difference is
// only logged.
void EggMachine::OnInitialize() {
    float total = 0;
    for (const GachaRate& rate : Rates) total += rate.Rate;
    if (!Rates.empty() && std::abs(total - 100) > 0.1f)
        logWarning(format("⚠️ Total rate for {} is {}%, not 100%.", address(), total));
}

RarityType EggMachine::GetRandomRarity() const {
    // Nothing can be drawn from an empty list, and its first entry must not be read.
    if (Rates.empty()) return RarityType::None;
    std::vector<float> rates;
    for (const GachaRate& rate : Rates) rates.push_back(rate.Rate);
    return Rates[size_t(UtilsApp::RandomWithProbably(rates))].Rarity;
}
bool EggMachine::CanAfford() const { return Game::DataCurrency::Get(CurrencyType).value() >= CostConverted(); }
bool EggMachine::Pay() const { return Game::DataCurrency::pay(CurrencyType, CostConverted()); }
void EggMachine::GiveBack() const { Game::DataCurrency::earn(CurrencyType, CostConverted()); }

// Gathers all rarities without a pet into one complaint.
void EggMachine::CheckPets(const PetCatalogue& pets, int world, int egg) const {
    std::string lacking;
    for (const GachaRate& rate : Rates)
        if (pets.GetGacha(world, egg, rate.Rarity).empty())
            lacking += (lacking.empty() ? "" : ", ") + nameOf(rate.Rarity);
    if (!lacking.empty())
        Content::complain({Content::read(address())->place,
                           format("it shows {} pets, but no such pet of world {} hatches from it", lacking, world)});
}
