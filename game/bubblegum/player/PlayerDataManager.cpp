/*
 * Holds what the player owns and uses, and keeps it in a save file. Start loads the gums, storages
 * and pets, then begins anew or restores the file; after that _isInitialized is true and saving is
 * allowed. Changes to items, gear and pets set _isUnsaved and tell listeners, and onAfterFrame
 * then writes them together, while a change in bubbles alone waits a few seconds. Gums, storages
 * and pets lie in the same inventory as other items, so buying gear means spending items and
 * adding one.
 */
#include "game/bubblegum/player/PlayerDataManager.h"

#include "engine/base/Clock.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/bubblegum/player/JsonSave.h"

namespace Game::Pelodrin::PlayerData {

namespace {

// More than anybody can earn, and little enough for all sums and products to stay right.
constexpr int64_t mostOwned = 1'000'000'000'000'000;
// Bounds the level before it is narrowed to int and multiplied by a pet's buff.
constexpr int64_t highestLevel = 10'000;
constexpr size_t mostKinds = 1000; // of items; a file with more of them isn't from here
constexpr float farthest = 2000;   // metres from the world's middle; whoever is saved beyond starts anew

// Gives null for an unknown id; Restore then takes a default, or leaves the pet out.
template<class Item> Ref<Item> withId(const std::vector<Ref<Item>>& items, const std::string& id) {
    auto found = std::ranges::find(items, id, [](Ref<Item> item) { return item->ID(); });
    return found == items.end() ? nullptr : *found;
}
template<class Item> std::string idOf(Ref<Item> item) { return item ? item->ID() : ""; }

// The amount is capped before the sum, so with held at most mostOwned the sum is at most twice
// that and can't overflow.
void Add(int64_t& held, int64_t amount) { held = std::min(held + std::min(amount, mostOwned), mostOwned); }

void TellLoaded(size_t count, std::string_view what) {
    if (count) logInfo(format("Loaded {0} {1}.", count, what));
}

} // namespace

DESCRIBE(ListPetSOEventChannelSO) {}
DESCRIBE(ListPetSOPayloadAdapter) {}

DESCRIBE(SavedPosition) { FIELDS(x, y, z) }
DESCRIBE(PlayerDataManager::PlayerSaveData::InventoryItem) { FIELDS(itemId, amount) }
DESCRIBE(PlayerDataManager::PlayerSaveData) {
    FIELDS(currentBubbleCount, currentChewingGumId, currentBubbleStorageId, equippedPetIds, inventoryItems)
    FIELDS(playerPosition)
}
DESCRIBE(PlayerDataManager) {
    NEEDED(playerTransform, chewingGumAssetLabel, bubbleStorageAssetLabel, petAssetLabel)
    NEEDED(defaultChewingGum, defaultBubbleStorage)
    FIELDS(onDataLoaded, onEquippedPetsChanged, onBubbleCountChanged, onItemAdded, onItemRemoved)
    FIELDS(_currentChewingGum, _currentBubbleStorage)
    OPERATIONS(SavePlayerData, CurrentBubbleCount)
}

// ---- items ----

int64_t PlayerDataManager::GetItemCount(const std::string& id) const {
    const int64_t* held = _inventory.find(id);
    return held ? *held : 0;
}

void PlayerDataManager::AddToInventory(Ref<ItemSO> itemSO, int64_t amount) {
    if (amount < 1) return;
    int64_t& held = _inventory[itemSO->ID()];
    Add(held, amount);
    _isUnsaved = true;
    logInfo(format("Added {0} of {1} to inventory. Total: {2}", amount, itemSO->ItemName(), held));
    onItemAdded(itemSO->ID());
}

bool PlayerDataManager::RemoveFromInventory(Ref<ItemSO> itemSO, int64_t amount) {
    int64_t* held = _inventory.find(itemSO->ID());
    if (amount <= 0 || !held || *held < amount) return false;
    *held -= amount;
    // An entry at zero has to go, because the unlocked checks ask only whether the id is there.
    if (*held <= 0) _inventory.erase(itemSO->ID());
    _isUnsaved = true;
    onItemRemoved(itemSO->ID());
    return true;
}

bool PlayerDataManager::CanAfford(const ItemAmounts& price, int times) const {
    // An empty price can always be afforded. With times = 2 a price of 300 needs 600 held, though
    // SpendItems takes only 300.
    for (auto& [item, amount] : price)
        if (GetItemCount(*item) < amount * times) return false;
    return true;
}

double PlayerDataManager::SavedFor(const ItemAmounts& price) const {
    double share = 1;
    // The scarcest item decides: 50 of 100 coins and 3 of 4 of something else give 0.5. Having
    // more than the price doesn't raise the share above 1.
    for (auto& [item, amount] : price) share = std::min(share, double(GetItemCount(*item)) / double(amount));
    return share;
}

bool PlayerDataManager::SpendItems(const ItemAmounts& price) {
    // The whole price is checked first; otherwise the first items would be gone before a later one
    // proved too few.
    if (!CanAfford(price)) return false;
    for (auto& [item, amount] : price) RemoveFromInventory(item, amount);
    return true;
}

void PlayerDataManager::Receive(Ref<ItemSO> item, int64_t amount) {
    // Until the save is loaded the item goes to the file instead, because Restore and BeginAnew
    // clear the inventory and would lose it.
    if (Instance() && Instance()->_isInitialized) return Instance()->AddToInventory(item, amount);
    PlayerSaveData data;
    const std::string damage = ReadJsonSave(SAVE_FILE_NAME, data);
    if (!damage.empty()) logError("Failed to load player data: " + damage);
    if (!data.inventoryItems) data.inventoryItems.emplace();
    auto& items = *data.inventoryItems;
    auto held = std::ranges::find(items, item->ID(), &PlayerSaveData::InventoryItem::itemId);
    if (held == items.end()) {
        // Takes the iterator to the new entry, since growing the vector makes the old one invalid.
        held = items.emplace(held);
        held->itemId = item->ID();
    }
    Add(held->amount, amount);
    WriteJsonSave(SAVE_FILE_NAME, data);
}

// ---- gums and storages ----

void PlayerDataManager::UseGum(Ref<ChewingGumSO> gum) {
    // Set before the event, so that listeners who ask the manager already get the new gum.
    _currentChewingGum = gum;
    _isUnsaved = true;
    OnChewingGumChanged(gum);
}
void PlayerDataManager::UseStorage(Ref<BubbleStorageSO> storage) {
    _currentBubbleStorage = storage;
    _isUnsaved = true;
    OnBubbleStorageChanged(storage);
}

bool PlayerDataManager::EquipChewingGum(Ref<ChewingGumSO> gum) {
    if (!IsChewingGumUnlocked(gum)) return false;
    UseGum(gum);
    return true;
}
bool PlayerDataManager::EquipBubbleStorage(Ref<BubbleStorageSO> storage) {
    if (!IsBubbleStorageUnlocked(storage)) return false;
    UseStorage(storage);
    return true;
}

bool PlayerDataManager::UpgradeChewingGum(Ref<ChewingGumSO> newGum) {
    if (!SpendItems(newGum->Price())) return false;
    // Added before it is used, so the gum is already unlocked when OnChewingGumChanged is heard.
    AddToInventory(newGum, 1);
    UseGum(newGum);
    return true;
}
bool PlayerDataManager::UpgradeBubbleStorage(Ref<BubbleStorageSO> newStorage) {
    if (!SpendItems(newStorage->Price())) return false;
    AddToInventory(newStorage, 1);
    UseStorage(newStorage);
    return true;
}

// ---- bubbles ----

void PlayerDataManager::SetBubbleCount(int64_t count) {
    // _isUnsaved stays as it is: onAfterFrame finds the change by comparing with _savedBubbleCount
    // and saves it at a slower pace.
    _currentBubbleCount = count;
    onBubbleCountChanged(count);
}

bool PlayerDataManager::CanStoreBubbles(int amount) const {
    return MaxBubbleStorage() == BubbleStorageSO::unlimited || MaxBubbleStorage() >= _currentBubbleCount + amount;
}

bool PlayerDataManager::AddBubbles(int amount) {
    // With a limit of 100 and 95 held, adding 10 fills up to 100 and answers false. The next call
    // changes nothing and tells nobody. A count already above the limit, as after a change to a
    // smaller storage, isn't cut down.
    bool fits = CanStoreBubbles(amount);
    if (fits)
        SetBubbleCount(std::min(_currentBubbleCount + amount, mostOwned));
    else if (_currentBubbleCount < MaxBubbleStorage())
        SetBubbleCount(MaxBubbleStorage());
    return fits;
}

float PlayerDataManager::ShareOf(int64_t bubbles) const {
    // Without a storage the limit is 0, and the share is 0 instead of a division by zero.
    return MaxBubbleStorage() > 0 ? clamp01(float(bubbles) / float(MaxBubbleStorage())) : 0;
}

bool PlayerDataManager::IsStorageFull() const {
    return MaxBubbleStorage() != BubbleStorageSO::unlimited && _currentBubbleCount >= MaxBubbleStorage();
}

void PlayerDataManager::SellAllBubbles(Ref<ItemSO> coinSO, int coinsPerBubble) {
    // The coins are worked out before the count is cleared. With no bubbles nothing is added, but
    // listeners still hear a count of 0.
    AddToInventory(coinSO, _currentBubbleCount * coinsPerBubble);
    SetBubbleCount(0);
}

// ---- pets ----

void PlayerDataManager::TellEquippedPets() {
    _isUnsaved = true;
    onEquippedPetsChanged(_equippedPets);
}

bool PlayerDataManager::EquipPet(Ref<PetSO> pet) {
    if (GetItemCount(*pet) <= 0 || IsPetEquipped(pet) || !CanEquipMorePets()) return false;
    _equippedPets.push_back(pet);
    TellEquippedPets();
    return true;
}

void PlayerDataManager::UnequipPet(Ref<PetSO> pet) {
    // std::erase answers how many it removed, so nobody is told when the pet wasn't equipped.
    if (std::erase(_equippedPets, pet)) TellEquippedPets();
}

void PlayerDataManager::ClearEquippedPets() {
    _equippedPets.clear();
    TellEquippedPets();
}

int PlayerDataManager::GetPetCurrentLevel(Ref<PetSO> pet) const {
    // Seven copies give 7 / 3 = 2 and so level 3; fewer than three give level 1. The cap comes
    // before the narrowing to int.
    return int(std::min(GetItemCount(*pet) / copiesPerLevel, highestLevel)) + 1;
}

// When all places are taken, the pet must be strictly rarer than at least one of the equipped;
// equal rarity isn't enough.
bool PlayerDataManager::IsPetWelcome(Ref<PetSO> pet) const {
    return !IsPetEquipped(pet) &&
           (CanEquipMorePets() || std::ranges::any_of(_equippedPets, [&](const Ref<PetSO>& along) {
                return along->Rarity() < pet->Rarity();
            }));
}
bool PlayerDataManager::IsPetWaiting() const {
    return std::ranges::any_of(_availablePets,
                               [&](const Ref<PetSO>& pet) { return GetItemCount(*pet) > 0 && IsPetWelcome(pet); });
}

int PlayerDataManager::GetTotalBubbleCountBuff() const {
    int total = 0;
    for (Ref<PetSO> pet : _equippedPets) total += GetPetBubbleCountBuff(pet);
    return total;
}

int64_t PlayerDataManager::CalculateBuffedAmount(Ref<ItemSO> itemSO, int64_t baseAmount) const {
    // Each buff works on the result of the one before, and the cap is applied again after each. A
    // pet of level 3 passes a multiplier of 1 + 0.3 * 2 = 1.6.
    int64_t amount = std::min(baseAmount, mostOwned);
    for (Ref<PetSO> pet : _equippedPets)
        for (const Pets::PetBuffData& buff : pet->PetBuffs())
            amount =
                std::min(buff.ApplyBuff(itemSO, amount, CalculateLevelMultiplier(GetPetCurrentLevel(pet))), mostOwned);
    return amount;
}

// ---- its file ----

std::string PlayerDataManager::SaveFilePath() { return SavePath(SAVE_FILE_NAME); }

Task<> PlayerDataManager::Start() {
    auto gums = Items::LoadItems<ChewingGumSO>(chewingGumAssetLabel, "chewing gums");
    auto storages = Items::LoadItems<BubbleStorageSO>(bubbleStorageAssetLabel, "bubble storages");
    auto pets = Items::LoadItems<PetSO>(petAssetLabel, "pets");
    _availableChewingGums = co_await std::move(gums);
    _availableBubbleStorages = co_await std::move(storages);
    // NextSteps takes the last match as the best and the first larger storage as the next one, so
    // both lists must be in rising order before listeners hear of loaded data.
    std::ranges::sort(_availableChewingGums, {}, [](const auto& gum) { return gum->BubblesPerChew(); });
    std::ranges::sort(_availableBubbleStorages, {}, [](const auto& storage) { return storage->MaxBubbles(); });
    _availablePets = co_await std::move(pets);
    TellLoaded(_availableChewingGums.size(), "chewing gums");
    TellLoaded(_availableBubbleStorages.size(), "bubble storages");
    TellLoaded(_availablePets.size(), "pets");
    // Comes last, since Restore looks up the saved ids in these lists; were they empty, it would
    // fall back to the default gear and drop the pets.
    LoadPlayerData();
}

void PlayerDataManager::LoadPlayerData() {
    // Only a file that isn't there begins a new game; a damaged one is restored with whatever
    // could be read.
    if (!dataFiles().exists(SAVE_FILE_NAME)) return BeginAnew();
    PlayerSaveData data;
    const std::string damage = ReadJsonSave(SAVE_FILE_NAME, data);
    if (!damage.empty()) logError("Failed to load player data: " + damage);
    Restore(data);
}

void PlayerDataManager::BeginAnew() {
    logWarning("Save file not found at: " + SaveFilePath());
    _inventory.clear();
    // Both defaults are entered as owned, since being in the inventory is what unlocks gear.
    for (Ref<ItemSO> item : {Ref<ItemSO>(defaultChewingGum), Ref<ItemSO>(defaultBubbleStorage)})
        _inventory[item->ID()] = 1;
    _currentChewingGum = defaultChewingGum;
    _currentBubbleStorage = defaultBubbleStorage;
    // Set before the events, so that a listener who saves isn't refused.
    _isInitialized = true;
    onItemAdded(defaultChewingGum->ID());
    onItemAdded(defaultBubbleStorage->ID());
    OnChewingGumChanged(defaultChewingGum);
    OnBubbleStorageChanged(defaultBubbleStorage);
    onDataLoaded();
}

// In the largest storage; with more of them he would fly for hours.
int64_t PlayerDataManager::MostBubbles() const {
    int64_t most = 0;
    for (Ref<BubbleStorageSO> storage : _availableBubbleStorages)
        most = std::max<int64_t>(most, storage->MaxBubbles() == BubbleStorageSO::unlimited ? mostOwned
                                                                                           : storage->MaxBubbles());
    return most;
}

void PlayerDataManager::Restore(const PlayerSaveData& data) {
    // A position with NaN in it fails this comparison too, and the player then stays where he is.
    if (const auto& saved = data.playerPosition; saved && glm::length(vec3(saved->x, saved->y, saved->z)) < farthest) {
        playerTransform->setPosition({saved->x, saved->y, saved->z});
        logInfo(format("Player position loaded: ({0}, {1}, {2})", saved->x, saved->y, saved->z));
    }

    Ref<ChewingGumSO> gum = withId(_availableChewingGums, data.currentChewingGumId);
    _currentChewingGum = gum ? gum : defaultChewingGum;
    Ref<BubbleStorageSO> storage = withId(_availableBubbleStorages, data.currentBubbleStorageId);
    _currentBubbleStorage = storage ? storage : defaultBubbleStorage;
    _currentBubbleCount = std::clamp<int64_t>(data.currentBubbleCount, 0, MostBubbles());
    _inventory.clear();
    if (data.inventoryItems)
        for (auto& item : std::span(*data.inventoryItems).first(std::min(data.inventoryItems->size(), mostKinds))) {
            // A new entry starts at 0, and what is held already is the lower bound: 3 and then 2
            // of the same id leave 3.
            int64_t& held = _inventory[item.itemId];
            held = std::clamp(item.amount, held, mostOwned); // of an item that is there twice, the most
        }
    // Whatever is in use must also count as unlocked, so each of these is owned at least once,
    // even if the saved list is missing.
    for (Ref<ItemSO> item : {Ref<ItemSO>(defaultChewingGum), Ref<ItemSO>(defaultBubbleStorage),
                             Ref<ItemSO>(_currentChewingGum), Ref<ItemSO>(_currentBubbleStorage)}) {
        int64_t& held = _inventory[item->ID()]; // whatever is left of a damaged list
        held = std::max<int64_t>(held, 1);
    }
    _equippedPets.clear();
    // Ids without a loaded pet and repeated ids are left out; the saved order is kept.
    for (const std::string& id : data.equippedPetIds)
        if (Ref<PetSO> pet = withId(_availablePets, id); pet && !IsPetEquipped(pet)) _equippedPets.push_back(pet);
    logInfo(format("Loading bubble count: {0}", _currentBubbleCount));
    _isInitialized = true; // a listener that fails must not keep the player from being saved

    // Each item is announced as if just added, so that counters which subscribed before the load
    // show the right number.
    for (auto& [id, amount] : _inventory) onItemAdded(id);
    OnChewingGumChanged(_currentChewingGum);
    OnBubbleStorageChanged(_currentBubbleStorage);
    onBubbleCountChanged(_currentBubbleCount);
    // This also sets _isUnsaved, so onAfterFrame writes the restored state back, with the
    // replacements made above.
    TellEquippedPets();
    onDataLoaded();
    logInfo("Player data loaded successfully");
}

void PlayerDataManager::SavePlayerData() {
    // While the lists are still loading the state is empty, and saving it would replace the real
    // file.
    if (!_isInitialized) return logWarning("Player data not initialized. Cannot save.");
    _isUnsaved = false;
    // Together with _savedAt this starts the wait in onAfterFrame over again, whatever caused the
    // save.
    _savedBubbleCount = _currentBubbleCount;
    _savedAt = realTime();
    PlayerSaveData data;
    data.inventoryItems.emplace();
    data.currentBubbleCount = _currentBubbleCount;
    data.currentChewingGumId = idOf(_currentChewingGum);
    data.currentBubbleStorageId = idOf(_currentBubbleStorage);
    for (Ref<PetSO> pet : _equippedPets) data.equippedPetIds.push_back(pet->ID());
    for (auto& [id, amount] : _inventory) {
        auto& item = data.inventoryItems->emplace_back();
        item.itemId = id;
        item.amount = amount;
    }
    // The position is refreshed only here, so once the player's object is gone, the one from the
    // previous save is written.
    if (playerTransform) _lastPosition = playerTransform->position();
    data.playerPosition = {.x = _lastPosition.x, .y = _lastPosition.y, .z = _lastPosition.z};
    WriteJsonSave(SAVE_FILE_NAME, data);
    logInfo("Player data saved to: " + SaveFilePath());
}

void PlayerDataManager::onAfterFrame() {
    constexpr double patience = 3; // seconds; he makes bubbles all the time
    // Bubbles alone wait until more than 3 seconds have passed since the last save; std::abs lets
    // a clock that was set back count as well.
    const bool isCounting = _currentBubbleCount != _savedBubbleCount && std::abs(realTime() - _savedAt) > patience;
    if (_isInitialized && (_isUnsaved || isCounting)) SavePlayerData();
}
void PlayerDataManager::onDisable() {
    // An object that isn't the current instance must not write its own state over the player's
    // file.
    if (isInstance()) SavePlayerData();
}
void PlayerDataManager::onFocus(bool focused) {
    if (focused) return;
    // Saves even if nothing is marked as unsaved, so the position in the file is up to date.
    SavePlayerData();
    preferences().flush(); // there may be no frame after this one
}

} // namespace Game::Pelodrin::PlayerData
