// Pets to collect. The player owns copies of a kind; every three copies raise its level.
#pragma once
#include "game/bubblegum/items/ItemSO.h"

namespace Game::Pelodrin::Pets {

// Later ones are better. Players read these names.
ENUM(PetRarity, Common, Epic, Legendary, Mythical, Divine, Unique)
ENUM(BuffType, Plus, Multiply)

// What stands for a rarity in a list that begins with Common.
template<class T> const T& ForRarity(const std::vector<T>& list, PetRarity rarity) {
    return list[std::min(size_t(rarity), list.size() - 1)];
}

// Makes more of an item that is found while the pet is along.
struct PetBuffData {
    RECORD(PetBuffData)
    Ref<Items::ItemSO> ItemSO() const { return itemSO; }
    int BuffValue() const { return buffValue; } // at level 1
    BuffType Type() const { return type; }

    // What becomes of `value` pieces of an item. Higher levels add more.
    int64_t ApplyBuff(Ref<Items::ItemSO> targetItemSO, int64_t value, float levelMultiplier = 1) const;

private:
    Ref<Items::ItemSO> itemSO;
    int buffValue = 0;
    BuffType type = BuffType::Plus;
};

class PetSO : public Items::ItemSO {
    ASSET(PetSO, Items::ItemSO)
public:
    PetRarity Rarity() const { return rarity; }
    Ref<Template> PetPrototype() const { return petPrototype; }
    const std::vector<PetBuffData>& PetBuffs() const { return petBuffs; }
    int BubbleCountBuff() const { return bubbleCountBuff; } // more bubbles with each chew, for each level

private:
    PetRarity rarity = PetRarity::Common;
    Ref<Template> petPrototype;
    std::vector<PetBuffData> petBuffs;
    int bubbleCountBuff = 0;
};

} // namespace Game::Pelodrin::Pets
