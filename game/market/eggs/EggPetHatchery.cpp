/*
 * Draws pets for egg machines. A machine first rolls a rarity. The hatchery then draws a pet that
 * the catalogue holds for the machine's egg type, may swap it for a rarer one in favour of
 * beginners, and hands it to the player. Records of what has hatched live with the player's pets
 * in the catalogue, which subclasses supply, so draws, counts and best pets share one source.
 */
#include "game/market/eggs/EggPetHatchery.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Content.h"
#include "game/core/app/AppChance.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/eggs/BeginnersLuck.h"

DESCRIBE(EggPetMachine) {
    FIELDS(Map, EggType)
    d.also("CostPerRoll", "Cost");
    d.also("Rarities", "Rates");
}

// For the address of an egg machine under ".../eggs/", checks it against the pet catalogues loaded
// from the folder above. An address without "/eggs/", or one that holds another kind of asset, is
// passed over.
static const Content::Checker checker("config", [](const std::string& address) {
    const size_t folder = address.find("/eggs/");
    const auto machine = folder == address.npos ? nullptr : refCast<EggPetMachine>(Asset::load(address));
    if (!machine) return;
    for (const Ref<Asset>& asset : Asset::loadAll(address.substr(0, folder)))
        if (auto pets = refCast<PetCatalogue>(asset)) machine->CheckPets(*pets, machine->Map, int(machine->EggType));
});

RarityType EggPetMachine::GetRandomRarity() const {
    // A copy is shuffled, because the order of Rates itself matters: the popup's rows pick their
    // rate by position.
    std::vector<GachaRate> tried = Rates;
    UtilsApp::Shuffle(tried);
    for (const GachaRate& rate : tried)
        if (UtilsApp::isOccurrence(rate.Rate)) return rate.Rarity;
    // Of equal rates the first in the list wins, and a machine without rates gives None.
    auto likeliest = std::ranges::max_element(Rates, {}, &GachaRate::Rate);
    return likeliest == Rates.end() ? RarityType::None : likeliest->Rarity;
}

std::string_view EggPetHatchery::MsgNoRoom() const { return GameConstants::MsgNoSlotToHatchPet; }
std::string_view EggPetHatchery::MsgNotEnough() const { return GameConstants::MsgNotEnoughMoney; }
std::string_view EggPetHatchery::MsgWatched(bool isRewarded) const {
    return isRewarded ? GameConstants::WatchRewardSuccessMsg : GameConstants::WatchRewardFailedMsg;
}

std::vector<Ref<PetKind>> EggPetHatchery::Held(const EggMachine& machine, RarityType rarity) const {
    return Catalogue().GetGacha(static_cast<const EggPetMachine&>(machine).EggType, rarity);
}
Ref<PetKind> EggPetHatchery::HatchPet(const EggMachine& machine) {
    // The rolled rarity comes first and the machine's other ones follow in their listed order, to
    // fall back on when no pet of the rolled one can be drawn.
    std::vector<RarityType> rarities{machine.GetRandomRarity()};
    for (const GachaRate& rate : machine.Rates) rarities.push_back(rate.Rarity);
    Ref<PetKind> pet = DrawOf(machine, rarities);
    if (!pet) {
        logError(format("{} holds no pets of this world", machine.address()));
        return nullptr;
    }
    // The draw starts from a random rarity other than Common and Unique, then tries Epic,
    // Legendary and Mythic. If none of them yields a pet, the first one stays.
    if (BeginnersLuck::replaces(pet->RarityType, Record().ProtectedSummon(), Record().SummonedCommonStreak()))
        if (Ref<PetKind> rarer =
                DrawOf(machine, {RarityTypeHelper::GetRandomExcept({RarityType::Common, RarityType::Unique}),
                                 RarityType::Epic, RarityType::Legendary, RarityType::Mythic}))
            pet = rarer;
    // Counted before Receive, so a new pet has 0 here. HatchStage shows rewards that are already
    // received, and therefore compares with 1.
    IsNew = CountOf(*pet) == 0;
    return pet->Receive() ? pet : nullptr;
}

std::vector<AssetRef> EggPetHatchery::Company() const { return Catalogue().Pets().Company(); }

void EggPetHatchery::TellShown(const Ref<PetKind>& pet) {
    // Counted under the world and egg type of the pet, not those of the machine it came from.
    CValue<int>& count = Record().HatchedEggCount(pet->Map, EggType(pet->Egg()));
    count.setValue(count.value() + 1);
}

Ref<PetKind> EggPetHatchery::Best(const EggMachine& machine, RarityType rarity) const {
    // The machine must be an EggPetMachine, since the cast doesn't check it. The same holds for
    // Held.
    const auto& own = static_cast<const EggPetMachine&>(machine);
    return Catalogue().Get(Record().BestSummoned(own.Map, own.EggType, rarity).value());
}
