/*
 * Keeps the ids of the unlocked islands and the latest one in memory, loads them when the instance
 * is created and writes them when it loses focus, is destroyed or is told to. Unlocking changes
 * the memory and fires the events, but leaves saving to others. Loading fires the same events, so
 * listeners can build their state from them alone. Without a usable list it begins with the
 * default island.
 */
#include "game/bubblegum/islands/IslandDataManager.h"

#include "engine/storage/Files.h"
#include "game/bubblegum/player/JsonSave.h"
#include "game/sdk/TavroSdk.h"

namespace Game::Pelodrin::Island {

DESCRIBE(IslandDataManager::IslandSaveData) { FIELDS(UnlockedIslands, lastUnlockedIslandId) }
DESCRIBE(IslandDataManager) {
    NEEDED(islands, defaultIsland)
    FIELDS(onIslandUnlocked, onLastUnlockedIslandChanged)
}

void IslandDataManager::onCreate() {
    Singleton::onCreate();
    if (isInstance()) LoadIslandData();
}
void IslandDataManager::onDestroy() {
    // Only the instance writes, or a surplus copy would put its empty list over the save.
    if (isInstance()) SaveIslandData();
}

Ref<ItemSO> IslandDataManager::Find(const std::string& islandId) const {
    auto found = std::ranges::find(islands, islandId, [](Ref<ItemSO> island) { return island->ID(); });
    return found == islands.end() ? nullptr : *found;
}

// Looks from the island itself upwards, so an unlocked one gives false, as does one that isn't in
// the list. With the first two of four unlocked, only the third and fourth give true.
bool IslandDataManager::IsAboveAllUnlocked(const Ref<ItemSO>& island) const {
    const auto from = std::ranges::find(islands, island);
    return from != islands.end() && std::none_of(from, islands.end(), [this](const Ref<ItemSO>& higher) {
               return IsIslandUnlocked(higher->ID());
           });
}

void IslandDataManager::UnlockIsland(const std::string& islandId) {
    Ref<ItemSO> island = Find(islandId);
    if (!island) return logError(format("Island with ID {0} not found in islands list.", islandId));
    if (IsIslandUnlocked(islandId)) return logWarning(format("Island {0} is already unlocked.", islandId));
    // Added before the events go out, so listeners that ask IsIslandUnlocked already get true.
    _unlockedIslands.push_back(islandId);
    TavroSdk::LogEvent("PLD_Island_Unlock_" + island->ItemName());
    _lastUnlockedIsland = island;
    onLastUnlockedIslandChanged(island);
    onIslandUnlocked(island);
}

void IslandDataManager::UnlockIsland(Ref<ItemSO> island) {
    if (!island) return logError("Island cannot be null.");
    UnlockIsland(island->ID());
}

void IslandDataManager::BeginAnew() {
    // Cleared first, or UnlockIsland would refuse a default island that was unlocked before. That
    // island must also be in islands, or nothing gets unlocked.
    _unlockedIslands.clear();
    UnlockIsland(defaultIsland);
}

std::string IslandDataManager::SaveFilePath() { return SavePath(SAVE_FILE_NAME); }

IslandDataManager::IslandSaveData IslandDataManager::Read() {
    IslandSaveData data;
    const std::string damage = ReadJsonSave(SAVE_FILE_NAME, data);
    // Damage is only logged; the caller goes on with whatever data holds.
    if (!damage.empty()) logError("Failed to load island data: " + damage);
    return data;
}
int IslandDataManager::Reached() {
    if (!dataFiles().exists(SAVE_FILE_NAME)) return 1;
    const std::vector<std::string> islands = Read().UnlockedIslands;
    // Ids are counted once: two entries of one island and one of another make 2, and an empty list
    // still makes 1.
    return std::max(1, int(std::set(islands.begin(), islands.end()).size()));
}

void IslandDataManager::LoadIslandData() {
    if (!dataFiles().exists(SAVE_FILE_NAME)) {
        logWarning("Save file not found at: " + SaveFilePath());
        BeginAnew();
        return SaveIslandData();
    }
    const IslandSaveData data = Read();
    if (data.UnlockedIslands.empty()) return BeginAnew();

    std::set<std::string_view> known;
    // Repeated ids are dropped and the order is kept; ids that islands doesn't know stay and are
    // saved again.
    for (const std::string& id : data.UnlockedIslands)
        if (known.insert(id).second) _unlockedIslands.push_back(id);
    if (!data.lastUnlockedIslandId.empty()) {
        _lastUnlockedIsland = Find(data.lastUnlockedIslandId);
        if (!_lastUnlockedIsland)
            logWarning(
                format("Last unlocked island with ID {0} not found in islands list.", data.lastUnlockedIslandId));
        // Goes out with null when the saved id isn't found, so listeners must bear that.
        onLastUnlockedIslandChanged(_lastUnlockedIsland);
    }
    // Needs the filled list, and tells of the islands from the lowest up, not in the order in
    // which they were reached.
    for (Ref<ItemSO> island : islands)
        if (IsIslandUnlocked(island->ID())) onIslandUnlocked(island);
    logInfo("Island data loaded successfully");
}

void IslandDataManager::SaveIslandData() const {
    IslandSaveData data;
    data.UnlockedIslands = _unlockedIslands;
    if (_lastUnlockedIsland) data.lastUnlockedIslandId = _lastUnlockedIsland->ID();
    WriteJsonSave(SAVE_FILE_NAME, data);
    logInfo("Island data saved to " + SaveFilePath());
}

} // namespace Game::Pelodrin::Island
