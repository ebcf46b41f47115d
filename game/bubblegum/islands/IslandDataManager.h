// Which islands the player has reached, in a file of its own. They are items, known to it by their ids.
#pragma once
#include "engine/scene/SceneEvent.h"
#include "game/bubblegum/items/ItemSO.h"
#include "game/toolkit/extensions/Singleton.h"

namespace Game::Pelodrin::Island {

using Items::ItemSO;

class IslandDataManager : public Jorrin::JorrinFramework::Singleton<IslandDataManager> {
    COMPONENT(IslandDataManager, Singleton)
public:
    static constexpr const char* SAVE_FILE_NAME = "Pelodrin-island.data";
    static std::string SaveFilePath();
    static int Reached(); // how many, from 1 on; known without the islands, too

    bool IsIslandUnlocked(const std::string& islandId) const {
        return std::ranges::find(_unlockedIslands, islandId) != _unlockedIslands.end();
    }
    bool IsAboveAllUnlocked(const Ref<ItemSO>& island) const; // never for none
    Ref<ItemSO> LastUnlockedIsland() const { return _lastUnlockedIsland; }
    void UnlockIsland(const std::string& islandId); // for good; saved when the game rests or the scene ends
    void UnlockIsland(Ref<ItemSO> island);
    void SaveIslandData() const;

    struct IslandSaveData {
        RECORD(IslandSaveData)
        std::vector<std::string> UnlockedIslands;
        std::string lastUnlockedIslandId;
    };

private:
    void onCreate() override;
    void onDestroy() override;
    void onFocus(bool focused) override {
        if (!focused) SaveIslandData();
    }
    static IslandSaveData Read();
    void LoadIslandData();
    void BeginAnew(); // with the first island
    Ref<ItemSO> Find(const std::string& islandId) const;

    std::vector<Ref<ItemSO>> islands; // the lowest first
    Ref<ItemSO> defaultIsland;
    SceneEventWith<Ref<ItemSO>> onIslandUnlocked; // for those of the save, too
    SceneEventWith<Ref<ItemSO>> onLastUnlockedIslandChanged;

    Ref<ItemSO> _lastUnlockedIsland;
    std::vector<std::string> _unlockedIslands; // ids, in the order in which they were reached
};

} // namespace Game::Pelodrin::Island
