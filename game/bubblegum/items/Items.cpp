/*
 * Builds the texts that items show to the player and works out what a pet makes of a find. Gum and
 * storage put a line of their own before the text of ItemSO.
 */
#include "engine/scene/Template.h"
#include "game/bubblegum/items/Chewables.h"
#include "game/bubblegum/items/PetSO.h"
#include "game/toolkit/extensions/Numbers.h"

using namespace Jorrin::JorrinFramework::ExtensionMethods;

namespace Game::Pelodrin {

namespace Items {
DESCRIBE(ItemSO) {
    NEEDED(id, itemName)
    FIELDS(description, iconSprite, price)
}
} // namespace Items

namespace Chewing {
DESCRIBE(ChewingGumSO) {
    NEEDED(balloonPrototype)
    FIELDS(bubblesPerChew, color)
}
DESCRIBE(BubbleStorageSO) { FIELDS(maxBubbles, reaches) }

std::string ChewingGumSO::Description() const {
    return format("+{} Bubbles\n", bubblesPerChew) + ItemSO::Description();
}
std::string BubbleStorageSO::Description() const {
    return ToShorthand(maxBubbles, 1) + " Storage\n" + ItemSO::Description();
}

// Takes the first hit, so it is the smallest fitting storage only if the list runs from small to
// large. Null when none that reaches an island holds so many.
Ref<BubbleStorageSO> BubbleStorageSO::ToNextIsland(const std::vector<Ref<BubbleStorageSO>>& sorted, int bubbles) {
    const auto found = std::ranges::find_if(sorted, [bubbles](const Ref<BubbleStorageSO>& storage) {
        return storage->Reaches() && storage->MaxBubbles() >= bubbles;
    });
    return found == sorted.end() ? nullptr : *found;
}
} // namespace Chewing

namespace Pets {
DESCRIBE(PetBuffData) {
    NEEDED(itemSO)
    FIELDS(buffValue, type)
}
int64_t PetBuffData::ApplyBuff(Ref<Items::ItemSO> targetItemSO, int64_t value, float levelMultiplier) const {
    if (targetItemSO != itemSO) return value;
    // Rounded before it is applied: a buff of 2 at a multiplier of 1.5 gives 3, which turns 10
    // pieces into 13 with Plus and into 30 with Multiply.
    const int buff = roundToInt(float(buffValue) * levelMultiplier);
    return type == BuffType::Plus ? value + buff : value * buff;
}

DESCRIBE(PetSO) {
    NEEDED(petPrototype)
    FIELDS(rarity, petBuffs, bubbleCountBuff)
}
} // namespace Pets

} // namespace Game::Pelodrin
