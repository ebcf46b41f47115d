// What hatches in the worlds for digging and bombing: pets of the world that is played.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/dig/pets/PetEvents.h"
#include "game/market/eggs/Hatchery.h"

namespace DiggerMode::Pet {

class DigMode_Gacha_Static : public Hatchery {
public:
    static DigMode_Gacha_Static& Instance();

    bool HasRoom() const override;
    Ref<PetKind> Hatch(const EggMachine& machine) override;
    Ref<PetKind> Best(const EggMachine& machine, RarityType rarity) const override;
    CValue<bool>& IsFast() override;
    bool CanStopOnCard() override { return IsFast().value(); }
    void TellShown(const Ref<PetKind>& pet) override;
    void TellComplete(const Ref<PetKind>& pet) override { StaticBus<EventGachaComplete>::Post({pet}); }
};

class DataDigMode : public CDataBlock<DataDigMode> {
    RECORD(DataDigMode)
    static CValue<bool>& IsFastGacha() { return *instance()._isFastGacha; }

protected:
    void Init() override;

private:
    Saved<CValue<bool>> _isFastGacha;
};

} // namespace DiggerMode::Pet
