// Two families of pets, each written the way a minigame writes its own: critters from a meadow, and gadgets that are
// built. Each has its own save, words and rules for eggs, gifts, days and wheel.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/core/data/CDataBlock.h"
#include "game/market/eggs/HatchPopup.h"
#include "game/market/eggs/HatchStage.h"
#include "game/market/pets/PetFollower.h"
#include "game/market/pets/PetPlaces.h"
#include "game/market/pets/PetPresentation.h"
#include "game/market/pets/PetTeam.h"
#include "game/market/pets/Pet_Craft_Info.h"
#include "game/market/rewards/GiftPopup.h"
#include "game/market/rewards/LuckyWheel.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/SpinPurse.h"
#include "game/market/rewards/WeekPopup.h"

// ---- critters: each is a pet of its own; the new one goes along when there is a place; coins fly ----

class Critter : public PetKind {
    // Makes the class known as an asset built on PetKind, so content can hold critters.
    ASSET(Critter, PetKind)
public:
    // False means there was no room; the hatchery then hands out null instead of the pet.
    bool Receive() override;
    void Reveal() override;
};

// The one list of critters, which the save, the hatchery and the places all reach through
// Asset::only.
class CritterList : public Asset {
    ASSET(CritterList, Asset)
public:
    // Order matters: the first entry is what Draw falls back on, and what Get finds if an ID
    // occurs twice.
    std::vector<Ref<Critter>> Configs;
    std::vector<Pet_Craft_Info> Crafts;
    // Sets both the seats of the saved team and the slots in the scene, so the two agree.
    int Places = 3;
    Ref<Critter> Get(const std::string& ID) const;
    Ref<Critter> Draw(RarityType rarity) const; // of the first rarity that has any, if need be
};

// One pet in the save. UUID names this very pet, ID its kind; two unicorns share the ID and differ
// in the UUID.
struct OwnedCritter {
    RECORD(OwnedCritter)
    std::string UUID, ID;
    int Level = 0;
};

// Tells that a pet took a seat. When it pushed another out, EventCritterUnequipped for the same
// slot comes first.
struct EventCritterEquipped {
    std::string UUID;
    int SlotIndex;
};
struct EventCritterUnequipped {
    int SlotIndex;
};

// The critters' save. There is Room for 4 pets but by default 3 Places, so a player can own a pet
// that has no seat.
class DataCritter : public CDataBlock<DataCritter> {
    RECORD(DataCritter)
    static constexpr int Room = 4;

    std::string AddNew(const std::string& ID); // its id; empty when there is no room
    // False for an empty UUID, so the result of AddNew can be passed in unchecked.
    bool Equip(const std::string& UUID);
    bool Owns(const std::string& ID) const;
    // Asks the pet's kind for its coin factor; used to compare pets when the team is full of
    // candidates.
    double Worth(const std::string& UUID) const;
    int count() const { return int(_pets.size()); }

    std::list<OwnedCritter> _pets;
    // Seats hold UUIDs, not kinds, so two pets of one kind can sit side by side.
    PetTeam<std::string> _team;
    Saved<CValue<bool>> _luck, _isFast;
    Saved<CValue<int>> _commons;

protected:
    void Init() override;
};

// Connects eggs to the critters' save and writes down what the stage reports, so that a test can
// read it.
class CritterHatchery : public Hatchery {
public:
    static CritterHatchery& instance();
    // The same limit AddNew keeps; change both together or an egg is opened that can't be
    // received.
    bool HasRoom() const override { return DataCritter::instance().count() < DataCritter::Room; }
    Ref<PetKind> HatchPet(const EggMachine& machine) override;
    Ref<PetKind> Best(const EggMachine& machine, RarityType rarity) const override;
    CValue<bool>& IsFastMode() override { return *DataCritter::instance()._isFast; }
    void TellShown(const Ref<PetKind>& pet) override { told += pet->ID + " "; }
    // A null pet means there is no next one. A pet "cat" that is shown and followed by another
    // leaves "cat next " in told, and the last one ends with "end ".
    void TellComplete(const Ref<PetKind>& pet) override {
        told += pet ? "next " : "end ";
        Completed();
    }
    std::string told;
};
// Stage and popup return the same hatchery, so they share its state, such as what it last hatched.
class CritterStage : public HatchStage {
    COMPONENT(CritterStage, HatchStage)
    Hatchery& Eggs() const override { return CritterHatchery::instance(); }
};
class CritterHatchPopup : public HatchPopup {
    COMPONENT(CritterHatchPopup, HatchPopup)
    Hatchery& Eggs() const override { return CritterHatchery::instance(); }
};

// Shows the player's own critters behind whoever carries it.
class CritterPlaces : public PetPlaces {
    COMPONENT(CritterPlaces, PetPlaces)
    bool IsPlayer() const override { return true; }
    // Comes from the list instead of a constant, to match the seats of the saved team.
    int MaxPets() const override;
    void onCreate() override;
    void OnEquipped(EventCritterEquipped& event);
    // Needs nothing but the slot, since the pet that left may already have a successor.
    void OnUnequipped(EventCritterUnequipped& event) { CleanupSlot(event.SlotIndex); }
};

// Config must be set, because the presentation dereferences it.
struct EventShowCritter {
    Ref<Critter> Config;
};
class CritterPresentation : public PetPresentation {
    COMPONENT(CritterPresentation, PetPresentation)
    void onCreate() override { StaticBus<EventShowCritter>::Subscribe(this, &CritterPresentation::OnShow); }
    void OnShow(EventShowCritter& event) { Show(*event.Config); }
};

// Declared early because save and table need each other: the block takes the table as a template
// argument before the table is defined.
class CritterWheelTable;
class DataCritterWheel : public SpinBlock<DataCritterWheel, CritterWheelTable> {
    RECORD_OF(DataCritterWheel, SpinPurse)
protected:
    // Gives the daily spin after the base has set up the purse.
    void Init() override;
};
struct EventCritterGift {
    Ref<Gift> Config;
};
struct EventCritterGiftsReset {};
struct EventCritterGiftsSkipped {};
class CritterGiftTable;
// Its three events belong to critters alone, so other families' gift listeners don't hear them.
class DataCritterGifts : public GiftBlock<DataCritterGifts, CritterGiftTable, EventCritterGift, EventCritterGiftsReset,
                                          EventCritterGiftsSkipped> {
    RECORD_OF(DataCritterGifts, GiftClock)
};
struct EventCritterDay {
    Ref<WeekDay> Config;
};
class DataCritterWeek : public WeekBlock<DataCritterWeek, EventCritterDay> {
    RECORD_OF(DataCritterWeek, WeekCalendar)
};
// Defined after the save that names it.
class CritterWheelTable : public WheelTable {
    ASSET(CritterWheelTable, WheelTable)
    int BestWorld() const override { return 1; }
};
class CritterGiftTable : public GiftTable {
    ASSET(CritterGiftTable, GiftTable)
    GiftClock& Clock() const override { return DataCritterGifts::instance(); }
    int BestWorld() const override { return 1; }
};
// The factory takes the table and its save, while the asset is registered under WeekTable, the
// base the popup works with.
class CritterWeekTable : public WeekFactory<CritterWeekTable, DataCritterWeek> {
    ASSET(CritterWeekTable, WeekTable)
};

class CritterWheel : public LuckyWheel {
    COMPONENT(CritterWheel, LuckyWheel)
    SpinPurse& Purse() const override { return DataCritterWheel::instance(); }
};
// Lights up while at least one spin is left.
class CritterWheelBadge : public RewardBadge {
    COMPONENT(CritterWheelBadge, RewardBadge)
    bool IsReady() const override { return DataCritterWheel::instance().SpinCount().value() > 0; }
};
// Counter, popup and table read one clock, so they agree on when a gift is due.
class CritterGiftCounter : public GiftCounter {
    COMPONENT(CritterGiftCounter, GiftCounter)
    GiftClock& Clock() const override { return DataCritterGifts::instance(); }
};
class CritterGiftPopup : public GiftPopup {
    COMPONENT(CritterGiftPopup, GiftPopup)
    GiftClock& Clock() const override { return DataCritterGifts::instance(); }
    void ShowPet(PetKind& pet) override; // only tells its name
};
class CritterWeekPopup : public WeekPopup {
    COMPONENT(CritterWeekPopup, WeekPopup)
    WeekTable& Table() const override { return Asset::only<CritterWeekTable>(); }
};

// Opens the popup of its machine, and hides the interface while an egg hatches.
class CritterDesk : public Component {
    COMPONENT(CritterDesk, Component)
public:
    void hatch();
    void find(); // a critter that was hidden somewhere

private:
    void onCreate() override;
    Ref<EggMachine> _machine;
    Ref<Template> _hatchPopup;
    // Follows Event_GUI_SetActive, so others hide and show it without knowing the desk.
    Ref<SceneObject> _hud;
};

// ---- gadgets: only counted, whoever comes later; paid with cups; a first spin is a present; nothing flies ----

class Gadget : public PetKind {
    ASSET(Gadget, PetKind)
public:
    bool Receive() override;
    void Reveal() override {}
};
// Save and purse in one object, unlike the critters, whose spins have their own block. The wheel
// gets it as its purse.
class DataGadget : public CDataBlock<DataGadget>, public SpinPurse {
    RECORD_OF(DataGadget, SpinPurse)
    std::map<std::string, int> _counts;
    // Holds Guids where the critters' team holds strings, so the team template is used with both
    // kinds of id.
    PetTeam<Guid> _team;
    Saved<CValue<bool>> _isFast;
    WheelTable& Table() const override;

protected:
    void Init() override;
};
// A hatchery a test can steer: there is always room, and what hatches is whatever was put into
// next.
class GadgetHatchery : public Hatchery {
public:
    static GadgetHatchery& instance();
    bool HasRoom() const override { return true; }
    Ref<PetKind> HatchPet(const EggMachine& machine) override;
    // Null is a valid answer here, as for critters when none has the rarity.
    Ref<PetKind> Best(const EggMachine&, RarityType) const override { return nullptr; }
    CValue<bool>& IsFastMode() override { return *DataGadget::instance()._isFast; }
    std::string_view MsgNotEnough() const override { return "Not Enough Cup!"; }
    Ref<Gadget> next; // what comes out of the next egg; none: it fails
};
class GadgetStage : public HatchStage {
    COMPONENT(GadgetStage, HatchStage)
    Hatchery& Eggs() const override { return GadgetHatchery::instance(); }
};
// Reached through DataGadget::Table, since the purse itself must name its wheel.
class GadgetWheelTable : public WheelTable {
    ASSET(GadgetWheelTable, WheelTable)
    int BestWorld() const override { return 2; }
};
class GadgetWheel : public LuckyWheel {
    COMPONENT(GadgetWheel, LuckyWheel)
    SpinPurse& Purse() const override { return DataGadget::instance(); }
};
