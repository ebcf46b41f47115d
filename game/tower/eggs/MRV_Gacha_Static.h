// What hatches in the towers: pets of the tower that is played.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/eggs/EggPetHatchery.h"

class Egg_Gacha_Machine_Config : public EggPetMachine {
    ASSET(Egg_Gacha_Machine_Config, EggPetMachine)
};

class MRV_Gacha_Static : public EggPetHatchery {
public:
    static MRV_Gacha_Static& Instance();

    bool HasRoom() const override;
    CValue<bool>& IsFast() override;

private:
    PetCatalogue& Catalogue() const override;
    void TellStart() override;
    void TellShown(const Ref<PetKind>& pet) override;
    void TellComplete(const Ref<PetKind>& pet) override;
};

namespace Game {
class DataGacha : public CDataBlock<DataGacha> {
    RECORD(DataGacha)
    static CValue<bool>& IsFastMode() { return *instance()._isFastMode; }

protected:
    void Init() override;

private:
    Saved<CValue<bool>> _isFastMode;
};
} // namespace Game
