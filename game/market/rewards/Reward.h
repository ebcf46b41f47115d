// Something to win: an amount of a currency, or a pet. Slices of wheels, gifts and days are rewards.
#pragma once
#include "game/hub/wallet/FactoryCurrency.h"
#include "game/market/pets/PetKind.h"

ENUM(RewardType, Coin, Gem, Cup, Pet, Pickaxe, Bomb) // the last two only come out of chests

class Reward : public Asset {
    ASSET(Reward, Asset)
public:
    RewardType Type = RewardType::Coin;
    Thumbnail_Type ThumbnailType = Thumbnail_Type::Small;
    std::string Value; // a compact number
    Ref<PetKind> Pet;

    std::optional<CurrencyType> Currency() const; // none for a pet
    double ValueConverted() const;
    virtual Sprite Thumbnail() const;
    virtual std::string Desc() const;
    std::string FullName() const; // "20K Coins"

    // False, and the player was told, when there is no room for the pet: then it is still to be had.
    bool Claim() const;
    void Ring() const; // the sound of a currency that was claimed
    // The same, and what was claimed flies to its wallet, from the middle of the screen or this place on it. Pets
    // don't.
    void Fly() const;
    void Fly(vec3 from, int times = 1) const;
};
