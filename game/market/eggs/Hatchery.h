// All that the egg machines of one minigame share: its rules for pets, and the hatch that is under way. The popup of a
// machine asks for a hatch, the stage shows it, and the minigame tells it with its own events:
//
//   class DigHatchery : public Hatchery {
//   public:
//       static DigHatchery& instance();
//       Ref<PetKind> Hatch(const EggMachine& machine) override { ... PetData::AddNewPet(pet->ID) ... }
//       void TellShown(const Ref<PetKind>& pet) override { StaticBus<EventPetGachaResult>::Post({pet, _newPet}); }
//       ...
//   };
#pragma once
#include "game/market/eggs/EggMachine.h"
#include "game/market/pets/PetKind.h"

ENUM(HatchMode, Stop, Hatch, Auto)

class Hatchery {
public:
    virtual ~Hatchery() = default;

    // ---- the minigame's rules ----
    virtual bool HasRoom() const = 0; // for one more pet
    // Draws a pet and gives it to the player. None when that fails: then the price goes back.
    virtual Ref<PetKind> Hatch(const EggMachine& machine) = 0;
    virtual Ref<PetKind> Best(const EggMachine& machine, RarityType rarity) const = 0; // of the player's; may be none
    virtual CValue<bool>& IsFast() = 0;                                                // no egg is shown
    virtual bool CanStopOnCard() { return true; }                                      // else only while an egg is seen
    virtual std::string_view MsgNoRoom() const { return "Pet inventory is full!"; }
    virtual std::string_view MsgNotEnough() const { return "Not enough currency!"; }
    virtual std::string_view MsgWatched(bool isRewarded) const { // after the video for automatic hatching
        return isRewarded ? "Free gacha completed!" : "Ad watch failed!";
    }

    // ---- its events ----
    virtual void TellStart() {}
    virtual void TellRunning(bool isRunning) {} // false when a hatch has failed
    virtual void TellShown(const Ref<PetKind>& pet) {}
    virtual void TellComplete(const Ref<PetKind>& pet) {} // nobody after a refusal, or when the player closed the card

    // ---- the hatch that is under way ----
    CValue<HatchMode> Mode{HatchMode::Stop};
    CValue<bool> IsInProgress{false};
    Ref<EggMachine> Machine; // whose popup was opened last
    bool IsNew = false;      // the player's first of its kind; Hatch() says so
    Event<> Started, Completed, Left;

    std::string_view Refusal() const; // why nothing can hatch now; empty when it can
    void Start(HatchMode mode);       // or a toast with the refusal
    void Complete(const Ref<PetKind>& pet);
    void Leave(); // the player has closed the machine
};
