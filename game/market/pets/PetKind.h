// A kind of pet that can be hatched, won or bought. Each minigame has a class for its own:
//
//   class PetConfig : public PetKind {
//       ASSET(PetConfig, PetKind)
//   public:
//       bool Receive() override;        // into the minigame's own collection
//       void Reveal() override;         // with the minigame's own event
//   };
#pragma once
#include "game/core/numbers/CompactNumber.h"
#include "game/hub/shared/RarityType.h"
#include "game/market/goods/Showpiece.h"

struct Pet_Craft_Info;

class PetKind : public Asset {
    ASSET(PetKind, Asset)
public:
    std::string ID;
    std::string PetName, Description;
    int Map = 1; // the world whose eggs hold it
    ::RarityType RarityType = ::RarityType::Common;
    CompactNumber CoinFactor{"1"}; // what it multiplies
    Sprite Thumbnail;
    AssetRef AssetReference; // its model, with a PetFollower

    double CoinFactorConverted() const { return CoinFactor.Number(); }
    virtual double Worth(int level,
                         const Pet_Craft_Info& size) const; // what it multiplies when crafting has made it bigger
    virtual int Egg() const { return 0; } // whose pets it belongs to: a number of the minigame's own EggType
    Showpiece Shown() const { return {PetName, Thumbnail, AssetReference, RarityType}; }

    // A new one for the player. False, and nothing has changed, when there is no room for it.
    virtual std::string_view MsgNoRoom() const { return "Pet inventory is full!"; }
    virtual bool Receive() = 0;
    virtual void Reveal() = 0; // shows the player what was received
};
