// The next thing that coins bring the player below this tower: better wings, better clothes, or an egg that he doesn't
// know. His climb fills it, and as soon as it would pay for one thing it shows the next.
#pragma once
#include "game/market/goods/WishDisc.h"

class ClimbWish : public WishDisc {
    COMPONENT(ClimbWish, WishDisc)
    void onCreate() override;
    void Look() override;
    std::optional<Wish> Next() const override;
    double Coins() const override { return WishDisc::Coins() + _climbed; }
    std::vector<Wish> All() const; // in the order in which arrows lead to them

    std::vector<Ref<GoodsList>> _others;
    double _climbed = 0; // coins, not paid yet
    Wish _reached;       // by this climb, as the last one, ...
    double _shownTo = 0; // ... and seen for so long, on the game's clock
};
