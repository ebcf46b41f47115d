// Keeps pets that lie in a bag, in a save block of its own. Every change leaves the bag sorted and the total right.
//
//   class DataPet : public CDataBlock<DataPet>, public PetKeeperOf<MRV_Pet_Data_Single, BagKeeper> {
//       RECORD(DataPet)
//       PetBag& Bag() const override { return DataInventory::instance(); }
//       BagNews& News() const override { ... }
//       void TellTotal(double factor) override { MRV_Static::CoinFactor.setValue(factor); }
//       ...
//   };
#pragma once
#include "game/market/pets/BagNews.h"
#include "game/market/pets/PetBag.h"
#include "game/market/pets/PetKeeper.h"

class BagKeeper : public PetKeeper {
public:
    virtual PetBag& Bag() const = 0;
    virtual BagNews& News() const = 0;
    bool HasRoom() const override { return Bag().IsPetSlotAvailable(); }
    Rank RankOf(const OwnedPet& pet) const override;

    double GetTotalCoinFactor() const;           // of those who go along, added up; 0 without any
    CValue<std::string>& GetEquipped(int index); // of the nearest place, if there is no such
    bool IsEquippedPetValid(int index) { return !GetEquipped(index).value().empty(); }
    std::vector<std::string> GetEquippedUUIDs() const;
    PetSeat EquipPet(const std::string& uuid) override; // whoever asks for it tells that somebody has come
    bool RemoveSingle(const std::string& uuid) override;

protected:
    virtual void TellTotal(double factor) = 0;
    void BeginWith();

private:
    friend class PetBag;
    void Changed() override;
};
