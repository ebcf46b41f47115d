/*
 * Checks whether the open machine may hatch, announces the start, clears the stage's egg
 * afterwards and finds stalls by price. Hatch() only reads IsInProgress, and leaves it to whoever
 * hears the start to set it.
 */
#include "game/market/eggs/Hatchery.h"

#include "engine/base/Random.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/egg/Egg.h"
#include "game/market/eggs/EggStall.h"

Ref<PetKind> Hatchery::Promised(const EggMachine& machine, RarityType rarity) const {
    const auto pets = Held(machine, rarity);
    return pets.empty() ? nullptr : pets.front();
}
Ref<PetKind> Hatchery::DrawOf(const EggMachine& machine, const std::vector<RarityType>& rarities) const {
    for (RarityType rarity : rarities)
        if (const auto pets = Held(machine, rarity); !pets.empty()) return gameRandom.pick(pets);
    return nullptr;
}

bool Hatchery::CanHatch(std::string_view* message) const {
    const bool hasRoom = MachineConfig && HasRoom(), canHatch = hasRoom && MachineConfig->CanAfford();
    // Room is judged before money, so a player who lacks both reads MsgNoRoom().
    if (message) *message = canHatch ? "" : hasRoom ? MsgNotEnough() : MsgNoRoom();
    return canHatch;
}
void Hatchery::Hatch() {
    if (MachineConfig && !IsInProgress.value()) TellStart();
}
void Hatchery::Clean() {
    if (Egg) World::destroy(&Egg->object());
    // The object is reached through Egg, so it has to go before the reference is dropped.
    Egg = nullptr;
    IsInProgress.setValue(false);
}

void Hatchery::TryAddStand(const Ref<EggStall>& stand) { _stands[stand->Machine()->CostConverted()] = stand; }
Ref<EggStall> Hatchery::TryGetStand(std::string_view cost) const {
    const auto found = _stands.find(UtilsNumber::ParseCompactNumber(cost));
    return found == _stands.end() ? nullptr : found->second;
}
