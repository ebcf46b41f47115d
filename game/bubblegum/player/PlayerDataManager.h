// What the player of the gum minigame owns, uses and carries: everybody else reads and changes it here. Kept in a file
// of its own.
#pragma once
#include "game/bubblegum/items/Chewables.h"
#include "game/bubblegum/items/PetSO.h"
#include "game/toolkit/events/PayloadAdapters.h"
#include "game/toolkit/extensions/Singleton.h"

namespace Game::Pelodrin::PlayerData {

using Chewing::BubbleStorageSO;
using Chewing::ChewingGumSO;
using Items::ItemAmounts;
using Items::ItemSO;
using Pets::PetSO;
using PetList = std::vector<Ref<PetSO>>;

class ListPetSOEventChannelSO : public Jorrin::JorrinFramework::GenericEventChannelSO<PetList> {
    ASSET(ListPetSOEventChannelSO, GenericEventChannelSO)
};
class ListPetSOPayloadAdapter : public Jorrin::JorrinFramework::GenericPayloadAdapter<PetList> {
    COMPONENT(ListPetSOPayloadAdapter, GenericPayloadAdapter)
};

struct SavedPosition {
    RECORD(SavedPosition)
    float x = 0, y = 0, z = 0;
};

class PlayerDataManager : public Jorrin::JorrinFramework::Singleton<PlayerDataManager> {
    COMPONENT(PlayerDataManager, Singleton)
public:
    // ---- items ----
    int64_t GetItemCount(const std::string& id) const;
    int64_t GetItemCount(const ItemSO& item) const { return GetItemCount(item.ID()); }
    void AddToInventory(Ref<ItemSO> itemSO, int64_t amount);      // from 1 on; less changes nothing
    bool RemoveFromInventory(Ref<ItemSO> itemSO, int64_t amount); // false, and nothing taken, when there is less
    bool CanAfford(const ItemAmounts& price, int times = 1) const;
    double SavedFor(const ItemAmounts& price) const; // the share of it that he has; 1: he can afford it
    bool SpendItems(const ItemAmounts& price);       // all of it or nothing
    // For what may come late, such as a video's reward: who has left by then finds it in his file.
    static void Receive(Ref<ItemSO> item, int64_t amount);

    // ---- gums and storages ----
    Ref<ChewingGumSO> CurrentChewingGum() const { return _currentChewingGum; } // none before the save is loaded
    Ref<BubbleStorageSO> CurrentBubbleStorage() const { return _currentBubbleStorage; }
    bool IsChewingGumUnlocked(Ref<ChewingGumSO> gum) const { return _inventory.contains(gum->ID()); }
    bool IsBubbleStorageUnlocked(Ref<BubbleStorageSO> storage) const { return _inventory.contains(storage->ID()); }
    bool EquipChewingGum(Ref<ChewingGumSO> gum); // only what is owned
    bool EquipBubbleStorage(Ref<BubbleStorageSO> storage);
    bool UpgradeChewingGum(Ref<ChewingGumSO> newGum); // buys it and uses it
    bool UpgradeBubbleStorage(Ref<BubbleStorageSO> newStorage);
    // All there are, the weakest first.
    const std::vector<Ref<ChewingGumSO>>& ChewingGums() const { return _availableChewingGums; }
    const std::vector<Ref<BubbleStorageSO>>& BubbleStorages() const { return _availableBubbleStorages; }
    Event<Ref<ChewingGumSO>> OnChewingGumChanged;
    Event<Ref<BubbleStorageSO>> OnBubbleStorageChanged;

    // ---- bubbles ----
    int64_t CurrentBubbleCount() const { return _currentBubbleCount; }
    int BubblesPerChew() const { return _currentChewingGum ? _currentChewingGum->BubblesPerChew() : 1; }
    int MaxBubbleStorage() const { return _currentBubbleStorage ? _currentBubbleStorage->MaxBubbles() : 0; }
    bool CanStoreBubbles(int amount) const;
    bool AddBubbles(int amount); // false when not all of them fit; those that do are in
    bool IsStorageFull() const;
    float ShareOf(int64_t bubbles) const; // that they fill of the storage, from 0 to 1
    float FullShare() const { return ShareOf(_currentBubbleCount); }
    void SellAllBubbles(Ref<ItemSO> coinSO, int coinsPerBubble);

    // ---- pets: three copies of one make a level ----
    static constexpr int MAX_EQUIPPED_PETS = 5;
    int GetPetCurrentLevel(Ref<PetSO> pet) const;
    int GetPetProgressToNextLevel(Ref<PetSO> pet) const { return int(GetItemCount(*pet) % copiesPerLevel); }
    const PetList& EquippedPets() const { return _equippedPets; } // in the order in which they joined
    bool IsPetEquipped(Ref<PetSO> pet) const { return std::ranges::find(_equippedPets, pet) != _equippedPets.end(); }
    bool IsPetWelcome(Ref<PetSO> pet) const; // there is room, or it is rarer than one of those who come along
    bool IsPetWaiting() const;               // and owned
    bool CanEquipMorePets() const { return GetMaxEquippedPets() > int(_equippedPets.size()); }
    int GetMaxEquippedPets() const { return MAX_EQUIPPED_PETS; }
    bool EquipPet(Ref<PetSO> pet); // only who is owned, once, while there is room
    void UnequipPet(Ref<PetSO> pet);
    void ClearEquippedPets();
    int GetPetBubbleCountBuff(Ref<PetSO> pet) const { return GetPetCurrentLevel(pet) * pet->BubbleCountBuff(); }
    int GetTotalBubbleCountBuff() const;
    // What is found of an item, with all that the pets add to it, each in turn.
    int64_t CalculateBuffedAmount(Ref<ItemSO> itemSO, int64_t baseAmount) const;

    // ---- news ----
    SceneEvent onDataLoaded;
    SceneEventWith<PetList> onEquippedPetsChanged;
    SceneEventWith<int64_t> onBubbleCountChanged;
    SceneEventWith<std::string> onItemAdded, onItemRemoved; // with the item's id

    // ---- its file ----
    static constexpr std::string_view SAVE_FILE_NAME = "Pelodrin.data";
    static std::string SaveFilePath();
    // Happens by itself at the end of each frame in which he bought, won or earned something, when he leaves, and
    // every few seconds while he makes bubbles.
    // Refused until the file has been read.
    void SavePlayerData();
    void LoadPlayerData();

    struct PlayerSaveData {
        RECORD(PlayerSaveData)
        struct InventoryItem {
            RECORD(InventoryItem)
            std::string itemId;
            int64_t amount = 0;
        };
        int64_t currentBubbleCount = 0;
        std::string currentChewingGumId, currentBubbleStorageId;
        std::vector<std::string> equippedPetIds;
        std::optional<std::vector<InventoryItem>> inventoryItems;
        std::optional<SavedPosition> playerPosition;
    };

private:
    static constexpr int copiesPerLevel = 3;
    static float CalculateLevelMultiplier(int level) { return 1 + 0.3f * float(level - 1); }

    void onFirstFrame() override { Start().forget(); }
    void onAfterFrame() override;
    void onDisable() override;
    void onFocus(bool focused) override;
    Task<> Start();
    void BeginAnew();
    void Restore(const PlayerSaveData& data);
    int64_t MostBubbles() const;
    void UseGum(Ref<ChewingGumSO> gum);
    void UseStorage(Ref<BubbleStorageSO> storage);
    void SetBubbleCount(int64_t count);
    void TellEquippedPets();

    Ref<SceneObject> playerTransform;                                         // begins where he was when the game ended
    std::string chewingGumAssetLabel, bubbleStorageAssetLabel, petAssetLabel; // folders of content
    Ref<ChewingGumSO> defaultChewingGum;
    Ref<BubbleStorageSO> defaultBubbleStorage;

    bool _isInitialized = false; // the file was read, or there is none
    bool _isUnsaved = false;     // something that he owns or uses
    std::vector<Ref<ChewingGumSO>> _availableChewingGums;
    std::vector<Ref<BubbleStorageSO>> _availableBubbleStorages;
    PetList _availablePets, _equippedPets;
    Ref<ChewingGumSO> _currentChewingGum;
    Ref<BubbleStorageSO> _currentBubbleStorage;
    int64_t _currentBubbleCount = 0, _savedBubbleCount = 0;
    double _savedAt = 0;                         // real seconds
    vec3 _lastPosition{0};                       // of the player, for when he ends before this
    Dictionary<std::string, int64_t> _inventory; // by item id
};

} // namespace Game::Pelodrin::PlayerData
