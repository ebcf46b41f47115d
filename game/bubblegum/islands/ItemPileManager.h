// Lays out the piles of an island when its scene begins.
#pragma once
#include "game/bubblegum/islands/ItemPileGameLogic.h"

namespace Game::Pelodrin::ItemPiles {

class ItemPileManager : public Component {
    COMPONENT(ItemPileManager, Component)
public:
    struct ItemPileSpawnData {
        RECORD(ItemPileSpawnData)
        struct ItemReward {
            RECORD(ItemReward)
            Ref<Items::ItemSO> itemSO;
            int amount = 1;
        };
        Ref<SceneObject> spawnPoint;
        Ref<Template> itemPilePrototype;
        std::vector<ItemReward> itemRewards; // those of the island when there are none
        float customRespawnTime = 30;        // seconds
        bool useCustomRespawnTime = false;

        Items::ItemAmounts GetItemsDictionary() const;
    };

    // Given, and not called by the game yet
    void ForceRespawnAll();
    // One more pile, at once. It grows back in its template's own time; `respawnTime` is kept with its point.
    void AddSpawnPoint(Ref<SceneObject> spawnPoint, Ref<Template> itemPilePrototype, Items::ItemAmounts items,
                       float respawnTime);
    void RemoveItemPile(Ref<ItemPileGameLogic> pile);

private:
    void onFirstFrame() override;
    void onDestroy() override { RemoveAll(); }
    void RemoveAll();
    void Spawn(const ItemPileSpawnData& spawn);
    Ref<ItemPileGameLogic> Place(const ItemPileSpawnData& spawn, Items::ItemAmounts items);

    Ref<SceneObject> itemPileContainer; // of all piles; may be missing
    std::vector<ItemPileSpawnData> itemPileSpawns;
    std::vector<ItemPileSpawnData::ItemReward> itemRewards; // what a pile of this island gives
    float defaultRespawnTime = 30;                          // seconds
    std::vector<Ref<ItemPileGameLogic>> _spawnedItemPiles;
};

} // namespace Game::Pelodrin::ItemPiles
