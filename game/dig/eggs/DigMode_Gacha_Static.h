// What hatches in the worlds for digging and bombing: pets of the world that is played.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/dig/eggs/EggGachaConfig.h"
#include "game/dig/pets/DigPetEvents.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/market/eggs/EggStall.h"

namespace DiggerMode::Pet {

// Holds the timings of the egg show; Times() reads them from the one asset of this type.
class Factory_DigMode_Gacha : public GachaTimes {
    ASSET(Factory_DigMode_Gacha, GachaTimes)
};

// Posted by TellStart with the machine that the eggs come from.
struct EventGachaStart {
    Ref<EggGachaConfig> Config;
};
struct EventGachaExit {}; // the popup has closed: nothing hatches any more

// Ties the general hatchery to digging: the overrides take their answers from the pet data, and
// the Tell methods pass each stage of the show on to whoever listens on the StaticBus.
class DigMode_Gacha_Static : public HatcheryOnBus<Hatchery, EventGachaStart, EventGachaComplete, EventGachaExit> {
public:
    static DigMode_Gacha_Static& Instance();

    bool HasRoom() const override;
    std::vector<Ref<PetKind>> Held(const EggMachine& machine, RarityType rarity) const override;
    int CountOf(const PetKind& pet) const override;
    bool HasPets() const override;
    std::vector<AssetRef> Company() const override;
    Ref<PetKind> HatchPet(const EggMachine& machine) override;
    Ref<PetKind> Best(const EggMachine& machine, RarityType rarity) const override;
    PetInstanceData* SummonedPetData() const; // of who is on the stage: the player's newest of that kind
    CValue<bool>& IsFastMode() override;
    // Read anew on each call, so switching fast mode counts even in the middle of a show.
    bool CanStopOnCard() override { return IsFastMode().value(); }
    const GachaTimes& Times() const override { return Asset::only<Factory_DigMode_Gacha>(); }
    // MachineConfig must be set by now, and be an EggGachaConfig, because listeners get the
    // machine from this event.
    void TellStart() override { StaticBus<EventGachaStart>::Post({refCast<EggGachaConfig>(MachineConfig)}); }
    void TellRunning(bool isRunning) override { DigMode_Static::EventGacha(isRunning); }
    void TellShown(const Ref<PetKind>& pet) override;
    void TellComplete(const Ref<PetKind>& pet) override { StaticBus<EventGachaComplete>::Post({pet}); }
    void TellExit() override { StaticBus<EventGachaExit>::Post(); }
};

// Remembers whether the player hatches in fast mode; it starts as false. IsFastGacha hands out the
// value itself, so a change made through IsFastMode lands in this record.
class DataDigMode : public CDataBlock<DataDigMode> {
    RECORD(DataDigMode)
    static CValue<bool>& IsFastGacha() { return *instance()._isFastGacha; }

protected:
    void Init() override;

private:
    Saved<CValue<bool>> _isFastGacha;
};

} // namespace DiggerMode::Pet
