// Keeps pets that lie in a bag, in a save block of its own. Every change leaves the bag sorted and the total right.
//
//   class DataPet : public CDataBlock<DataPet>, public PetKeeperOf<MRV_Pet_Data_Single, BagKeeper> {
//       RECORD(DataPet)
//       PetBag& Bag() const override { return DataInventory::SlotPets(); }
//       void TellTotal(double factor) override { MRV_Static::CoinFactor.setValue(factor); }
//       ...
//   };
#pragma once
#include "game/market/pets/PetBag.h"
#include "game/market/pets/PetKeeper.h"

class BagKeeper : public PetKeeper {
public:
    virtual PetBag& Bag() const = 0;
    bool HasRoom() const override { return Bag().hasRoom(); }
    double GetTotalFactor() const;                         // of those who go along, added up; 0 without any
    std::string FactorText(const std::string& uuid) const; // as players read it: "x1.5"; empty for nobody

    // The best go along as long as there are free places beside the player. False, and nothing has changed, when the
    // bag is full.
    bool Add(const EggPet& kind);

    // After loading, when bag and pets may be of different ages: everybody lies in one place. The bag never was too
    // small for all, but a broken file may say so; then the best stay.
    void Tidy(PetBag& bag);

protected:
    virtual void TellTotal(double factor) = 0;
    virtual void TellChanged() = 0; // anything about the bag or who is in it
    void BeginWith();

private:
    void Changed() override;
    void Crafted(OwnedPet&) override { EquipBest(); }
    void Lose(const std::string& uuid) override;
    Rank RankOf(const OwnedPet& pet) const override;
    void arrange(PetBag& bag);
};
