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
    };

private:
    void onFirstFrame() override;
    void Spawn(const ItemPileSpawnData& spawn);

    Ref<SceneObject> itemPileContainer;
    std::vector<ItemPileSpawnData> itemPileSpawns;
    std::vector<ItemPileSpawnData::ItemReward> itemRewards; // what a pile of this island gives
};

} // namespace Game::Pelodrin::ItemPiles
