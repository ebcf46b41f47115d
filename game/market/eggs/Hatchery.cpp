#include "game/market/eggs/Hatchery.h"

#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/egg/Egg.h"
#include "game/market/eggs/EggStall.h"

bool Hatchery::CanHatch(std::string_view* message) const {
    const bool hasRoom = MachineConfig && HasRoom(), canHatch = hasRoom && MachineConfig->CanAfford();
    if (message) *message = canHatch ? "" : hasRoom ? MsgNotEnough() : MsgNoRoom();
    return canHatch;
}
void Hatchery::Hatch() {
    if (MachineConfig && !IsInProgress.value()) TellStart();
}
void Hatchery::Clean() {
    if (Egg) World::destroy(&Egg->object());
    Egg = nullptr;
    IsInProgress.setValue(false);
}

void Hatchery::TryAddStand(const Ref<EggStall>& stand) { _stands[stand->Machine()->CostConverted()] = stand; }
Ref<EggStall> Hatchery::TryGetStand(std::string_view cost) const {
    const auto found = _stands.find(UtilsNumber::ParseCompactNumber(cost));
    return found == _stands.end() ? nullptr : found->second;
}
