// Eggs of the rocket spaces. Whichever is bought, a pet of the present space hatches.
#pragma once
#include "game/market/eggs/EggPetHatchery.h"
#include "game/market/eggs/EggStall.h"
#include "game/market/eggs/HatchCamera.h"
#include "game/market/eggs/HatchPopup.h"
#include "game/market/eggs/HatchStage.h"
#include "game/rocket/pets/ZTL_PetContainer.h"

class ZTL_Egg_Config : public EggPetMachine {
    ASSET(ZTL_Egg_Config, EggPetMachine)
};

namespace ZTL_Egg_Extensions {
inline RarityType GetRandomRarity(const ZTL_Egg_Config& egg) { return egg.GetRandomRarity(); }
} // namespace ZTL_Egg_Extensions

class Factory_ZTL_Gacha : public GachaTimes {
    ASSET(Factory_ZTL_Gacha, GachaTimes)
};

struct Event_ZTL_Gacha_Start {};
struct Event_ZTL_Gacha_Complete {}; // a card has closed, or nothing could hatch
struct Event_ZTL_Gacha_Hatched {};  // a pet is seen, also one that was won elsewhere
struct Event_ZTL_Gacha_Exit {};     // the popup has closed: nothing hatches any more
struct Event_ZTL_Gacha_Popup_Opened {};
struct Event_ZTL_Gacha_Popup_Closed {};

class ZTL_Gacha_Static
    : public HatcheryOnBus<EggPetHatchery, Event_ZTL_Gacha_Start, Event_ZTL_Gacha_Complete, Event_ZTL_Gacha_Exit> {
public:
    static ZTL_Gacha_Static& Instance();
    Ref<EggMachine>& EggConfig = MachineConfig;
    Ref<PetKind>& PetSummonedConfig = Summoned;
    Event<>& OnPetInfoClosed = OnInfoClosed;

    bool HasRoom() const override;
    CValue<bool>& IsFastMode() override;
    Ref<EggStall> LowestEgg() const; // the cheapest of this space; none without any

    // Given, and not called by the game yet
    const std::map<double, Ref<EggStall>>& Showrooms() const { return Stands(); }
    void TryAddShowroom(const Ref<EggStall>& stand) { TryAddStand(stand); }
    Ref<EggStall> TryGetShowroom(std::string_view cost) const { return TryGetStand(cost); }

private:
    PetCatalogue& Catalogue() const override;
    const GachaTimes& Times() const override { return Asset::only<Factory_ZTL_Gacha>(); }
    void TellStart() override { StaticBus<Event_ZTL_Gacha_Start>::Post(); }
    void TellShown(const Ref<PetKind>& pet) override;
    void TellComplete(const Ref<PetKind>&) override { StaticBus<Event_ZTL_Gacha_Complete>::Post(); }
    void TellExit() override { StaticBus<Event_ZTL_Gacha_Exit>::Post(); }
};

class ZTL_Gacha_Popup : public HatchPopup {
    COMPONENT(ZTL_Gacha_Popup, HatchPopup)
    Hatchery& Eggs() const override { return ZTL_Gacha_Static::Instance(); }
    void onCreate() override;
    void OnClosed() override;
};

class ZTL_Gacha_Manager : public HatchStage {
    COMPONENT(ZTL_Gacha_Manager, HatchStage)
public:
    ZTL_Gacha_Manager();

    // Given, and not called by the game yet
    Ref<ZTL_Pet> PetSummoned() const { return SummonedAs<ZTL_Pet>(); }
    void HandleLayerCull() { Cull(); }
    void HandleLayerRestore() { Restore(); }
    void PopupPetInfo_OnClosed() { PopupInfo_OnClosed(); }
    float EggPhase1Scaled() const { return _eggPhase1; }
    float EggPhase2Scaled() const { return _eggPhase2; }
    float PetScaleScaled() const { return _petScale; }
    vec3 PetSpawnOffsetScaled() const { return _petSpawnOffset; }
    float PetJumpDurationScaled() const { return _petJumpDuration; }
    vec3 VfxOffsetScaled() const;
    vec3 VfxScaleScaled() const;

private:
    Hatchery& Eggs() const override { return ZTL_Gacha_Static::Instance(); }
    bool IsPlayerReady() const override; // he stands on the ground, and isn't about to fly
};

using ZTL_Gacha_Item = HatchRow;
using ZTL_Gacha_Toggle_Fast = HatchToggle;
using ZTL_Gacha_Information = HatchCard;
using ZTL_Gacha_Camera = HatchCamera;
