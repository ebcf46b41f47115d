/*
 * Gives two kinds of goods, spades and hats, their rules for buying and the events that follow.
 * The shared work is done by the base Good, and what is added here runs after it, so listeners see
 * the finished purchase. A purse component pays out coins and gems to spend.
 */
#include "tests/sample/ToyShops.h"

#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(Spade) {
    FIELDS(Power, Coins)
    d.field<std::string>("SpadeName", &Self::Name);
}
DESCRIBE(SpadeList) {}
DESCRIBE(DataSpade) {}
DESCRIBE(SpadeShop) {}
DESCRIBE(SpadeShopStall) {}
DESCRIBE(SpadeOfferStall) { FIELDS(_spade) }
DESCRIBE(SpadePresentation) {}

GoodsList& Spade::List() const { return Asset::only<SpadeList>(); }
void Spade::Buy() {
    Good::Buy();
    StaticBus<EventSpadeRefresh>::Post();
}
void Spade::Equip() {
    Good::Equip();
    StaticBus<EventSpadeUpdated>::Post({this});
}

std::string SpadeOfferStall::Value() const { return "x" + UtilsNumber::FormatPoint(_spade->Power, 1); }
std::function<void()> SpadeOfferStall::Reward() const {
    // Holds the spade rather than the stall, so the reward can still be given once the stall is
    // gone.
    return [spade = _spade] {
        StaticBus<EventShowSpade>::Post({spade});
        spade->Receive();
    };
}

DESCRIBE(Hat) { d.field<std::string>("HatName", &Self::Name); }
DESCRIBE(HatList) {}
DESCRIBE(DataHat) {}
DESCRIBE(HatShop) {}
DESCRIBE(HatShopStall) {}

GoodsList& Hat::List() const { return Asset::only<HatList>(); }
// Whatever isn't sold for coins costs a video. Before the double colon the name means the type,
// not the field.
UnlockType Hat::PaidWith() const { return UnlockType == UnlockType::Coin ? UnlockType::Coin : UnlockType::Ads; }
// With a best hat of 3 and a ViewNextCount of 2, hats up to 5 can be seen.
bool Hat::IsViewNext() const { return SortOrder() <= List().Owned().Best().value() + List().ViewNextCount(); }
void Hat::Buy() {
    Good::Buy();
    StaticBus<EventHatRefresh>::Post();
}
// Buying a lower hat later must not lower the best one, from which the view ahead is counted.
void Hat::SaveBest() {
    if (SortOrder() > List().Owned().Best().value()) Good::SaveBest();
}

DESCRIBE(ToyPurse) { OPERATIONS(fill) }
void ToyPurse::fill() {
    Game::DataCurrency::earn(CurrencyType::Coin, 10'000);
    Game::DataCurrency::earn(CurrencyType::Gem, 20);
}
