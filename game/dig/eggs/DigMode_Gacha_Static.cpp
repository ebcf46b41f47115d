/*
 * Draws pets from the egg machines and answers questions about what the player already owns.
 * HatchPet picks a pet, lets beginner's luck swap it, notes in IsNew whether its kind was still
 * locked, and then has the pet received. Ownership is read from PetData on each call and what an
 * egg holds comes from PetFactory, so no second list has to be kept in step here.
 */
#include "game/dig/eggs/DigMode_Gacha_Static.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/dig/eggs/EggGachaConfig.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/worlds/DigWorldBlock.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/market/eggs/BeginnersLuck.h"

namespace DiggerMode::Pet {

DESCRIBE(EggGachaConfig) { FIELDS(EggType) }
DESCRIBE(Factory_DigMode_Gacha) {}
DESCRIBE(DataDigMode) { FIELDS(_isFastGacha) }

void DataDigMode::Init() {
    CDataBlock::Init();
    _isFastGacha.init(false);
}

static EggType eggOf(const EggMachine& machine) { return static_cast<const EggGachaConfig&>(machine).EggType; }

// Created on first use and never deleted, so the reference stays good even while other statics are
// torn down at exit.
DigMode_Gacha_Static& DigMode_Gacha_Static::Instance() {
    static DigMode_Gacha_Static& only = *new DigMode_Gacha_Static;
    return only;
}
bool DigMode_Gacha_Static::HasRoom() const { return PetData::HasRoom(); }
std::vector<Ref<PetKind>> DigMode_Gacha_Static::Held(const EggMachine& machine, RarityType rarity) const {
    return PetFactory::instance().GetGacha(eggOf(machine), rarity);
}
int DigMode_Gacha_Static::CountOf(const PetKind& pet) const { return PetData::Current().CountOf(pet.ID); }
bool DigMode_Gacha_Static::HasPets() const { return !PetData::GetAllPets().empty(); }
std::vector<AssetRef> DigMode_Gacha_Static::Company() const { return PetData::Current().Company(); }
CValue<bool>& DigMode_Gacha_Static::IsFastMode() { return DataDigMode::IsFastGacha(); }

Ref<PetKind> DigMode_Gacha_Static::HatchPet(const EggMachine& machine) {
    if (machine.Rates.empty()) {
        logError("[DigMode_Gacha_Manager] No gacha rates configured!");
        return nullptr;
    }
    // The rolled rarity goes in front of the full list, so it is in there twice. The rest is there
    // for an egg that has no pet of the rolled rarity.
    std::vector<RarityType> rarities{machine.GetRandomRarity()};
    std::ranges::copy(RarityTypeHelper::All(), std::back_inserter(rarities));
    Ref<PetKind> pet = DrawOf(machine, rarities);
    if (!pet) {
        logError(format("[DigMode_Gacha_Manager] No pets available for EggType: {0} in any rarity for map {1}",
                        nameOf(eggOf(machine)), DataDigMode_World::WorldIndex().value()));
        return nullptr;
    }
    // The first pet stays when the egg holds none of the three higher rarities, so luck can't
    // leave the player with nothing.
    if (BeginnersLuck::replaces(pet->RarityType, PetData::ProtectedSummon(), PetData::SummonedCommonStreak()))
        if (Ref<PetKind> rarer = DrawOf(machine, {RarityType::Epic, RarityType::Legendary, RarityType::Mythic}))
            pet = rarer;
    // Has to be asked before Receive, so that the answer describes the time before this pet came.
    IsNew = !PetData::IsUnlocked(pet->ID);
    return pet->Receive() ? pet : nullptr;
}

// Considers only pets of this rarity, this machine's egg type and the world being played. On equal
// worth the earlier one stays: 5, 8, 8 gives the second. A pet worth 0 or less is never chosen,
// and without a match the result is null.
Ref<PetKind> DigMode_Gacha_Static::Best(const EggMachine& machine, RarityType rarity) const {
    Ref<PetKind> best;
    double most = 0;
    for (const PetInstanceData& pet : PetData::GetAllPets()) {
        Ref<PetKind> kind = pet.Config();
        if (!kind || kind->RarityType != rarity || kind->Egg() != int(eggOf(machine)) || pet.Worth() <= most) continue;
        if (kind->Map != DataDigMode_World::WorldIndex().value()) continue;
        best = kind;
        most = pet.Worth();
    }
    return best;
}

// Searches from the back, which finds the newest as long as new pets are added at the end. Null
// when nobody is summoned or no such pet is owned. The result points into the player's list, so
// don't keep it while that list changes.
PetInstanceData* DigMode_Gacha_Static::SummonedPetData() const {
    auto& all = PetData::GetAllPets();
    const auto newest =
        std::find_if(all.rbegin(), all.rend(), [&](auto& own) { return Summoned && own.ID == Summoned->ID; });
    return newest == all.rend() ? nullptr : &*newest;
}
void DigMode_Gacha_Static::TellShown(const Ref<PetKind>& pet) {
    StaticBus<EventPetGachaResult>::Post({pet, SummonedPetData()});
}

} // namespace DiggerMode::Pet
