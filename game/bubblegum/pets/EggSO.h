// An egg that pets hatch from. Its price is that of one hatch.
#pragma once
#include "game/bubblegum/items/PetSO.h"

namespace Game::Pelodrin::Pets::Gacha {

struct PetChanceData {
    RECORD(PetChanceData)
    Ref<PetSO> Pet() const { return pet; }
    float Chance() const { return chance; } // percent; those of an egg make 100

private:
    Ref<PetSO> pet;
    float chance = 0;
};

class EggSO : public Items::ItemSO {
    ASSET(EggSO, Items::ItemSO)
public:
    Ref<Template> EggPrototype() const { return eggPrototype; }
    const std::vector<PetChanceData>& PetChances() const { return petChances; }

private:
    Ref<Template> eggPrototype;
    std::vector<PetChanceData> petChances;
};

} // namespace Game::Pelodrin::Pets::Gacha
