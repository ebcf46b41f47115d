// The player's pets in the rocket spaces, and the bag that they lie in. Those that go along bring more rockets with
// each one that he collects.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/task/Task.h"
#include "game/core/data/CDataBlock.h"
#include "game/market/pets/BagKeeper.h"

class ZTL_Character;

class ZTL_PetConfig : public EggPet {
    ASSET(ZTL_PetConfig, EggPet)
public:
    bool Receive() override;
    void Reveal() override; // on the hatch stage, or by a word to who flies or is about to

    // Given, and not called by the game yet
    int Space() const { return Map; }
    void Summon() { Summoned(); }
    const std::string& BoostFactorStr() const { return CoinFactor.Text(); }
    double BoostFactor() const { return CoinFactorConverted(); }
    std::string BoostFactorMsg() const { return CoinFactorMsg(); }
    std::string BoostFactorWithCraft(int lvCraft) const { return CoinFactorWithCraft(lvCraft); }
    const AssetRef& ModelReference() const { return AssetReference; }
    Task<Ref<Template>> LoadPrototypeAsync(); // its model, loaded once; none when that fails
    Ref<Template> GetCachedPrototype() const { return _prototype.valid() ? _prototype.original() : nullptr; }
    void Release() { Assets::release(std::exchange(_prototype, {})); }

private:
    const PetCatalogue& Catalogue() const override;
    AssetLoad _prototype;
};

class Factory_ZTL_Pet : public PetCatalogue {
    ASSET(Factory_ZTL_Pet, PetCatalogue)
public:
    static Factory_ZTL_Pet& instance() { return only<Factory_ZTL_Pet>(); }
    PetKeeper& Pets() const override;
    int CurrentWorld() const override;
    Ref<OfferDialog> GetArrived() const { return Open(_popupPetArrived); } // with somebody who wants to come along

    // Given, and not called by the game yet
    int CraftStackSourceCount() const { return RequireCraftStack(); }
    Ref<PetKind> GetByGUID(const std::string& guid) const { return GetByUUID(guid); }

private:
    Ref<Template> _popupPetArrived;
};

struct ZTL_Pet_Data_Summoned : OwnedPet {
    RECORD(ZTL_Pet_Data_Summoned)
    using OwnedPet::OwnedPet;
    void Craft() override;

    // Given, and not called by the game yet
    const std::string& GUID() const { return UUID; }
    bool IsValid() const { return !UUID.empty(); }
    ZTL_Pet_Data_Summoned CloneWithNewGuid() const;
};
using ZTL_Pet_Data = PetRecord;
using ZTL_Inventory_Slot_Data = PetSlot;

namespace Game {

class Data_ZTL_Pet : public CDataBlock<Data_ZTL_Pet>,
                     public PetKeeperOf<ZTL_Pet_Data_Summoned, BagKeeper, PetsById<ZTL_Pet_Data_Summoned>> {
    RECORD(Data_ZTL_Pet)
    PetCatalogue& Catalogue() const override { return Factory_ZTL_Pet::instance(); }
    PetBag& Bag() const override;
    BagNews& News() const override;
    double GetBoostFactor() const { return GetTotalCoinFactor(); }
    void TellEquipped(const std::string& guid, int place) override;
    CValue<int>& HatchedEggBySpaceAndType(int space, EggType egg) { return HatchedEggCount(space, egg); }

    // Given, and not called by the game yet
    ZTL_Pet_Data_Summoned& CreateSummon(std::string_view ID) { return CreateSingleData(ID); }
    ZTL_Pet_Data_Summoned* GetSummoned(const std::string& guid) const { return GetSingle(guid); }
    bool IsContains(const std::string& guid) const { return IsPetValid(guid); }
    std::vector<OwnedPet*> GetSummonedWithSameConfig(const std::string& guid) const {
        return GetAllWithSameConfig(guid);
    }
    bool DeleteSummoned(const std::string& guid) { return RemoveSingle(guid); }
    CValue<bool>& IsProtectedSummon() { return ProtectedSummon(); }
    CValue<int>& PetCommonCount() { return SummonedCommonStreak(); }
    int Equipped() const { return EquippedCount(); }
    PetSeat Equip(const std::string& guid) { return EquipPet(guid); }
    PetSeat Unequip(const std::string& guid) { return UnequipPet(guid); }
    CValue<std::string>& GetEquippedPetAt(int index) { return GetEquipped(index); }
    bool IsEquippedAt(int index) { return IsEquippedPetValid(index); }
    bool IsSlotEmpty(int index) { return !IsEquippedPetValid(index); }
    std::vector<std::string> GetAllEquippedUUID() const { return GetEquippedUUIDs(); }

protected:
    void Init() override;

private:
    void TellUnequipped(int place) override;
    void TellUpdated(const std::string& guid) override;
    void TellDeleted(const std::string& guid) override;
    void TellTotal(double factor) override;
};

class Data_ZTL_Inventory : public CDataBlock<Data_ZTL_Inventory>, public PetBag {
    RECORD(Data_ZTL_Inventory)
    Data_ZTL_Inventory() { _slots.idName = "PetGUID"; }
    BagKeeper& Pets() const override { return Data_ZTL_Pet::instance(); }
    CValue<bool>& IsNotified() { return NotifyNewPet(); }
    void Sort() { SortNonEquippedPets(); }

    // Given, and not called by the game yet
    std::list<PetSlot>& Slots() { return SlotPets(); }
    int PetCount() const { return PetSlotCount(); }
    bool DeleteAndSwapBack(const std::string& guid) { return RemoveAndSwapBack(guid); }

protected:
    void Init() override;
};

} // namespace Game

struct Event_ZTL_Pet_Equipped {
    std::string GUID;
    int SlotIndex = -1;
};
struct Event_ZTL_Pet_Unequipped {
    int Slot = -1;
    Ref<ZTL_Character> Character = nullptr; // none: the player
};
struct Event_ZTL_Pet_Updated { // its lock
    std::string GUID;
};
struct Event_ZTL_Pet_Crafted {
    std::string Guid;
};
struct Event_ZTL_Pet_Deleted {
    std::string GUID;
};

// ---- their bag; BagNews tells when ----
struct Event_ZTL_Inventory_Pet_Updated {};
struct Event_ZTL_Inventory_Slot_Pet_UpdateEquipped {};
struct Event_ZTL_Inventory_Update {}; // sorted
struct Event_ZTL_Inventory_Slot_Updated {
    PetSlot* Data = nullptr;
};
struct Event_ZTL_Inventory_Slot_Pet_Updated {
    PetSlot* Data = nullptr;
};
struct Event_ZTL_Inventory_Slot_Pet_Selected {
    Ref<PetBagCard> Slot;
};
struct Event_ZTL_Inventory_TryEquipBest {};
