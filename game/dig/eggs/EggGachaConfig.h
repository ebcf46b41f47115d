// An egg machine of the worlds for digging and bombing.
#pragma once
#include "game/dig/pets/PetConfig.h"
#include "game/market/eggs/EggMachine.h"

namespace DiggerMode::Pet {

class EggGachaConfig : public EggMachine {
    ASSET(EggGachaConfig, EggMachine)
public:
    ::DiggerMode::Pet::EggType EggType = ::DiggerMode::Pet::EggType::Normal; // whose pets it holds
};

} // namespace DiggerMode::Pet
