// Something to win: an amount of a currency, or a pet. Slices of wheels, gifts and days are rewards.
#pragma once
#include "game/hub/wallet/FactoryCurrency.h"
#include "game/market/pets/PetKind.h"

ENUM(Reward_Type, Coin, Gem, Cup, Pet, Pickaxe, Bomb) // currencies first; the last two only come out of chests

class Reward : public Asset {
    ASSET(Reward, Asset)
public:
    Reward_Type Type = Reward_Type::Coin;
    Thumbnail_Type ThumbnailType = Thumbnail_Type::Small;
    CompactNumber Value;
    Ref<PetKind> Pet;

    bool IsCurrency() const { return Type < Reward_Type::Pet; }
    std::optional<CurrencyType> Currency() const; // none for a pet
    double ValueConverted() const { return Value.Number(); }
    virtual Sprite Thumbnail() const;
    virtual std::string Desc() const; // cups are shown without a number
    std::string FullName() const;     // "20K Coins"
    // How much there is to celebrate: more for a few pieces, most for a pile or a pet.
    Thumbnail_Type Worth() const { return Pet ? Thumbnail_Type::Large : ThumbnailType; }
    float ShownSize() const { return 1 + 0.2f * float(Worth()); } // on its way to the player

    // False, and the player was told, when there is no room for the pet: then it is still to be had.
    bool HandleClaim() const;
    virtual bool Claim() const { return HandleClaim(); } // the same, as soon as it is due
    void Ring() const;                                   // the sound of a currency that was claimed
    // The same, and what was claimed flies to its wallet from this place on the screen. Pets don't.
    void Fly(vec3 from, int times = 1) const;
};

// A reward that comes at its time, and tells the card that shows it how it stands.
ENUM(RewardState, Waiting, Ready, Claimed)

class TimedReward : public Reward {
    ASSET(TimedReward, Reward)
public:
    virtual RewardState State() const = 0;
    virtual std::string Title() const = 0;
    virtual float PartWaited() const { return 0; } // of the time until it is ready
};
