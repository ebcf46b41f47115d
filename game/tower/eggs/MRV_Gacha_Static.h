// What hatches in the towers: pets of the tower that is played.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/hub/egg/GachaEvents.h"
#include "game/market/eggs/EggPetHatchery.h"
#include "game/market/eggs/EggStall.h"
#include "game/tower/worlds/MRV_Static.h"

class Egg_Gacha_Machine_Config : public EggPetMachine {
    ASSET(Egg_Gacha_Machine_Config, EggPetMachine)
};

namespace EggGachaMachineConfigExtensions {
inline RarityType GetRandomRarity(const Egg_Gacha_Machine_Config& machine) { return machine.GetRandomRarity(); }
} // namespace EggGachaMachineConfigExtensions

class Factory_MRV_Gacha : public GachaTimes {
    ASSET(Factory_MRV_Gacha, GachaTimes)
};

// The shared base asks for facts through the overridden getters and reports each step through the
// Tell methods, which turn it into an event or a call.
class MRV_Gacha_Static
    : public HatcheryOnBus<EggPetHatchery, Event_Gacha_Start, Event_Gacha_Complete, Event_Gacha_Exit> {
public:
    static MRV_Gacha_Static& Instance();

    bool HasRoom() const override;
    CValue<bool>& IsFastMode() override;

    // Given, and not called by the game yet
    const std::map<double, Ref<EggStall>>& Eggs() const { return Stands(); }
    void TryAddEgg(const Ref<EggStall>& stand) { TryAddStand(stand); }
    Ref<EggStall> TryGetEgg(std::string_view cost) const { return TryGetStand(cost); }

private:
    PetCatalogue& Catalogue() const override;
    const GachaTimes& Times() const override { return Asset::only<Factory_MRV_Gacha>(); }
    void TellStart() override;
    // This step goes straight to MRV_Static, while start, show, completion and exit are posted on
    // a StaticBus.
    void TellRunning(bool isRunning) override { MRV_Static::EventGacha(isRunning); }
    void TellShown(const Ref<PetKind>& pet) override;
    // The pet is left out: the event says that a hatch is complete, not what came of it.
    void TellComplete(const Ref<PetKind>&) override { StaticBus<Event_Gacha_Complete>::Post(); }
    void TellExit() override { StaticBus<Event_Gacha_Exit>::Post(); }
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
