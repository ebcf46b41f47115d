/*
 * Works out which gum, storage or island is next for the player, from the lists, gear and
 * inventory in PlayerDataManager. Nothing is remembered here: each call reads the manager anew, so
 * its instance must exist. The searches rely on its lists being sorted from the weakest up.
 */
#include "game/bubblegum/player/NextSteps.h"

#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin {

using Chewing::BubbleStorageSO, Chewing::ChewingGumSO;
using Items::ItemAmounts, Items::ItemSO;
using PlayerData::PlayerDataManager;

template<class Item, class Test> static Ref<Item> strongest(const std::vector<Ref<Item>>& all, const Test& fits) {
    // Searching from the back makes the first match the strongest.
    const auto found = std::find_if(all.rbegin(), all.rend(), fits);
    return found == all.rend() ? nullptr : *found;
}

Ref<ChewingGumSO> NextSteps::Gum() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    return strongest(player->ChewingGums(), [&](const Ref<ChewingGumSO>& gum) {
        return gum->BubblesPerChew() > player->BubblesPerChew() && !player->IsChewingGumUnlocked(gum) &&
               CanSpare(gum->Price());
    });
}

Ref<BubbleStorageSO> NextSteps::Storage() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    return strongest(player->BubbleStorages(), [&](const Ref<BubbleStorageSO>& storage) {
        return storage->MaxBubbles() > player->MaxBubbleStorage() && !player->IsBubbleStorageUnlocked(storage) &&
               player->CanAfford(storage->Price());
    });
}

Ref<BubbleStorageSO> NextSteps::LargerStorage() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    const auto larger = std::ranges::find_if(player->BubbleStorages(), [&](const Ref<BubbleStorageSO>& storage) {
        return storage->MaxBubbles() > player->MaxBubbleStorage();
    });
    return larger == player->BubbleStorages().end() ? nullptr : *larger;
}
Ref<BubbleStorageSO> NextSteps::StorageForNextIsland() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    return BubbleStorageSO::ToNextIsland(player->BubbleStorages(), player->MaxBubbleStorage() + 1);
}

Ref<ItemSO> NextSteps::IslandInReach() {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    const Ref<BubbleStorageSO> storage = strongest(player->BubbleStorages(), [&](const Ref<BubbleStorageSO>& smaller) {
        return smaller->Reaches() && smaller->MaxBubbles() <= player->MaxBubbleStorage();
    });
    return storage ? storage->Reaches() : nullptr;
}

float NextSteps::WayTo(const ItemSO& island) {
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    const Ref<BubbleStorageSO> larger = LargerStorage();
    float steps = 0, taken = 0;
    // Each storage since the last island is one step. If the one below is reached with a limit of
    // 10, and storages of 50 and 100 lead to this one, a player who has 50 and half the price of
    // 100 gets (1 + 0.5) / 2 = 0.75.
    for (const Ref<BubbleStorageSO>& storage : player->BubbleStorages()) {
        const bool isOwned = storage->MaxBubbles() <= player->MaxBubbleStorage();
        steps++;
        taken += isOwned ? 1 : storage == larger ? float(player->SavedFor(storage->Price())) : 0;
        // Must come before the reset below, or the steps to the wanted island would be thrown
        // away.
        if (storage->Reaches().get() == &island) break;
        if (storage->Reaches()) steps = taken = 0; // from there on
    }
    return steps > 0 ? taken / steps : 0;
}

bool NextSteps::CanSpare(const ItemAmounts& price) {
    // Compares by the first entry of a price alone; an empty price counts as 0.
    const auto coins = [](const ItemAmounts& amounts) { return amounts.empty() ? 0 : amounts.begin()->second; };
    const Ref<BubbleStorageSO> larger = LargerStorage();
    // If the next storage costs 1000, a price of 400 is cheap and needs just 400. A price of 600
    // is more than half, so the player must hold 1200 and keeps 600 after paying.
    const bool isCheap = !larger || coins(price) * 2 <= coins(larger->Price());
    return PlayerDataManager::Instance()->CanAfford(price, isCheap ? 1 : 2);
}

} // namespace Game::Pelodrin
