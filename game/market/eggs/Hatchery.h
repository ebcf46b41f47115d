// All that the egg machines of one minigame share: its rules for pets, and the hatch that is under way. The popup of a
// machine asks for a hatch, the stage shows it, and the minigame tells it with its own events:
//
//   class MRV_Gacha_Static
//       : public HatcheryOnBus<EggPetHatchery, Event_Gacha_Start, Event_Gacha_Complete, Event_Gacha_Exit> {
//   public:
//       static MRV_Gacha_Static& Instance();
//       bool HasRoom() const override { return Game::DataInventory::instance().IsPetSlotAvailable(); }
//       void TellStart() override { StaticBus<Event_Gacha_Start>::Post({...}); }
//       ...
//   };
#pragma once
#include "engine/base/StaticBus.h"
#include "game/market/eggs/EggMachine.h"
#include "game/market/eggs/GachaTimes.h"
#include "game/market/pets/PetKind.h"

class Egg;
class EggStall;

ENUM(Gacha_Mode, Stop, Hatch, Auto)

class Hatchery {
public:
    virtual ~Hatchery() = default;

    // ---- the minigame's rules ----
    virtual bool HasRoom() const = 0; // for one more pet
    // Draws a pet and gives it to the player. None when that fails: then the price goes back.
    virtual Ref<PetKind> HatchPet(const EggMachine& machine) = 0;
    virtual Ref<PetKind> Best(const EggMachine& machine, RarityType rarity) const = 0; // of the player's; may be none
    // Who may hatch from it in this world.
    virtual std::vector<Ref<PetKind>> Held(const EggMachine& machine, RarityType rarity) const { return {}; }
    virtual int CountOf(const PetKind& pet) const { return 0; }  // how many the player has
    virtual bool HasPets() const { return true; }                // anybody at all
    virtual std::vector<AssetRef> Company() const { return {}; } // who goes along with him
    virtual CValue<bool>& IsFastMode() = 0;                      // no egg is shown
    virtual bool CanStopOnCard() { return true; }                // else only while an egg is seen
    virtual const GachaTimes& Times() const { return GachaTimes::Usual(); }
    // Of the way that a new pet flies; without keys as pets fly anyway.
    virtual const Curve& ShowCurve() const {
        static const Curve none;
        return none;
    }
    virtual std::string_view MsgNoRoom() const { return "Pet inventory is full!"; }
    virtual std::string_view MsgNotEnough() const { return "Not enough currency!"; }
    virtual std::string_view MsgWatched(bool isRewarded) const { // after the video for automatic hatching
        return isRewarded ? "Free gacha completed!" : "Ad watch failed!";
    }

    // ---- its events ----
    virtual void TellStart() { Started(); }
    virtual void TellRunning(bool isRunning) {} // false when a hatch has failed, and when the stage is left
    virtual void TellShown(const Ref<PetKind>& pet) {}
    // Nobody after a refusal, or when the player closed the card.
    virtual void TellComplete(const Ref<PetKind>& pet) { Completed(); }
    virtual void TellExit() { Exited(); } // the player has closed the machine

    // ---- the hatch that is under way ----
    CValue<Gacha_Mode> Mode{Gacha_Mode::Stop};
    CValue<bool> IsInProgress{false};
    bool IsShowingPreview = false; // the player sees nothing but the stage
    Ref<EggMachine> MachineConfig; // whose popup was opened last
    Ref<PetKind> Summoned;         // who hatches, or was won elsewhere and is shown
    Ref<::Egg> Egg;                // on the stage
    bool IsNew = false;            // the player's first of its kind; HatchPet() says so
    Event<> Started, Completed, Exited;
    Event<> OnInfoClosed; // the card that tells what hatched

    Ref<PetKind> Promised(const EggMachine& machine, RarityType rarity) const; // may come; none when it holds none
    bool CanHatch(std::string_view* message = nullptr) const;                  // or else why nothing can
    void Hatch();
    void Stop() { Mode.setValue(Gacha_Mode::Stop); }
    bool IsModeAuto() const { return Mode.value() == Gacha_Mode::Auto; }
    void Clean();

    // ---- its stalls, by their price: "5K" finds the same one as "5000" ----
    const std::map<double, Ref<EggStall>>& Stands() const { return _stands; }
    void TryAddStand(const Ref<EggStall>& stand); // the newest of that price
    Ref<EggStall> TryGetStand(std::string_view cost) const;

    // Given, and not called by the game yet
    bool IsNeedGUI() const { return !IsModeAuto(); } // the popup comes back between two eggs

protected:
    // By chance one of the first rarity that the machine holds.
    Ref<PetKind> DrawOf(const EggMachine& machine, const std::vector<RarityType>& rarities) const;

private:
    std::map<double, Ref<EggStall>> _stands;
};

// Whoever posts one of its events is heard: a start hatches an egg.
template<class Base, class Start, class Complete, class Exit> class HatcheryOnBus : public Base {
protected:
    HatcheryOnBus() {
        StaticBus<Start>::Subscribe([this](Start&) { this->Started(); });
        StaticBus<Complete>::Subscribe([this](Complete&) { this->Completed(); });
        StaticBus<Exit>::Subscribe([this](Exit&) { this->Exited(); });
    }
};
