/*
 * Answers what shops ask about a good: its price, whether it is owned or in use, and how it
 * compares with others. Nothing of the player's is kept here: ownership, the good in use and the
 * best one live in the list's save block, reached through List().
 */
#include "game/market/goods/Good.h"

#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/GoodsList.h"
#include "game/market/goods/PurchaseMoment.h"

DESCRIBE(Good) { FIELDS(ID, Description, Cost, UnlockType, Thumbnail, AssetReference) } // each kind has a word for Name

std::string Good::Tell(double factor) const { return "x" + UtilsNumber::FormatPoint(factor, 2); }

int Good::SortOrder() const { return List().PlaceOf(ID); }
OwnedGood& Good::Data() const {
    OwnedGood& data = List().Owned().Get(ID);
    // Reading is enough to make a free good owned, and IsUnlocked() passes through here too.
    if (PaidWith() == UnlockType::Free) data.Unlock();
    return data;
}
bool Good::IsEquipped() const { return List().Owned().Current().value() == ID; }
bool Good::IsUnlocked() const { return Data().IsUnlocked(); }

std::optional<CurrencyType> Good::Currency() const {
    switch (PaidWith()) {
    case ::UnlockType::Coin: return CurrencyType::Coin;
    case ::UnlockType::Gem: return CurrencyType::Gem;
    default: return {};
    }
}
bool Good::CanAfford() const {
    auto currency = Currency();
    // A good without a currency is always affordable here, and Pay() likewise succeeds without
    // touching a wallet.
    return !currency || Game::DataCurrency::Get(*currency).value() >= CostConverted();
}
bool Good::IsWithinReach() const { return !IsUnlocked() && PaidWith() == ::UnlockType::Coin && CanAfford(); }
bool Good::IsBestToBuy() const {
    if (!List().GetCurrent()) return IsWorthBuying() && List().NextToBuy().get() == this; // the shop shows it first
    auto isBetter = [this](const Ref<Good>& other) { return other->IsWorthBuying() && IsWorseThan(*other); };
    // Two goods can both be best when neither is worse than the other, as with factors {3, 1} and
    // {1, 3}.
    return IsWorthBuying() && std::ranges::none_of(List().Configs(), isBetter);
}
bool Good::IsWorseThan(const Good& other) const {
    const std::vector<double> own = Factors(), others = other.Factors();
    // Worse means no factor higher and at least one lower: {2, 1} is worse than {2, 3}, but not
    // than {1, 3}. Lists of different length, or two empty ones, never count as worse.
    return own != others && std::ranges::equal(own, others, std::less_equal());
}
bool Good::IsWorse() const {
    const Ref<Good> used = List().GetCurrent();
    return used && IsWorseThan(*used);
}
bool Good::IsToTry() const {
    return IsUnlocked() && !IsEquipped() && !IsWorse() && List().GetCurrent() == List().Configs().front();
}
bool Good::Pay() const {
    auto currency = Currency();
    return !currency || Game::DataCurrency::pay(*currency, CostConverted());
}

void Good::Buy() {
    SaveBest();
    Unlock();
}
void Good::Unlock() {
    Data().Unlock();
    Equip();
}
void Good::Equip() { List().Owned().Current().setValue(ID); }
void Good::Receive() {
    // The save data is unlocked directly, so what a kind adds to its own Unlock() doesn't run, and
    // a good already in use isn't equipped twice.
    Data().Unlock();
    if (!IsEquipped()) Equip();
}
void Good::Celebrate() const {
    // The division drops the remainder: places 0 to 2 give 0, places 3 to 5 give 1.
    Moment::play(purchaseMoment(SortOrder() / 3), {.words = Name, .thing = IsWorn() ? AssetRef() : AssetReference});
}
void Good::SaveBest() { List().Owned().Best().setValue(SortOrder()); }
