/*
 * Keeps what a chest holds, what has come out of it and when it opens again. ChestDataSO lists the
 * rewards still to be had, ChestDataBase saves times and waiting rewards under the chest's ID, and
 * Receive hands a reward over and clears its entry there.
 */
#include "game/dig/rewards/Chest.h"

#include "game/core/extensions/ExtensionsArray.h"
#include "game/dig/pets/DigPetEvents.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/OwnedGoods.h"

namespace DiggerMode::Chest {

DESCRIBE(ChestDataSO::Reward) { FIELDS(Rarity, UnlockChance, thumbnail, Pickaxe, Bomb) }
DESCRIBE(ChestDataSO) {
    FIELDS(ID, Name, Thumbnail, IsAd, CurrencyType, Price, OpenDurationSecond)
    NEEDED(Rewards)
}
DESCRIBE(ChestDataBase) { FIELDS(_nextOpenUnix, _waiting) }

Ref<Good> ChestReward::Tool() const {
    return Type == Reward_Type::Pickaxe ? Pickaxe : Type == Reward_Type::Bomb ? Bomb : nullptr;
}
Sprite ChestReward::Thumbnail() const {
    if (Tool()) return Tool()->Thumbnail;
    return IsCurrency() && thumbnail ? thumbnail : ::Reward::Thumbnail();
}
// times multiplies currency alone; a tool is unlocked once, however large it is.
bool ChestReward::Receive(int times) const {
    if (Tool()) Tool()->Data().Unlock();
    if (auto currency = Currency()) Game::DataCurrency::earn(*currency, ValueConverted() * times);
    // Leaves before the entry is erased, so a pet that wasn't claimed can be asked for again.
    if (Pet && !HandleClaim()) return false;
    // A reward that isn't the waiting one leaves that entry alone.
    if (_chest->Waiting().get() == this) ChestDataBase::Waiting().erase(_chest->ID);
    return true;
}
void ChestReward::Reveal() const {
    if (Tool()) Tool()->Reveal();
    if (Pet) StaticBus<DiggerMode::Pet::EventShowPet>::Post({Pet});
}

void ChestDataSO::OnInitialize() {
    // Receive finds its chest's ID through this pointer.
    for (const Ref<ChestReward>& reward : Rewards) reward->_chest = this;
}
std::vector<Ref<ChestReward>> ChestDataSO::Claimable() const {
    std::vector<Ref<ChestReward>> claimable;
    std::ranges::copy_if(Rewards, std::back_inserter(claimable), [](auto& reward) { return !reward->IsOwned(); });
    return claimable;
}
Ref<ChestReward> ChestDataSO::Waiting() const {
    const auto found = ChestDataBase::Waiting().find(ID);
    // The saved number is a place in Rewards, so reordering them in content changes what a player
    // has waiting.
    return found == ChestDataBase::Waiting().end() ? nullptr : ExtensionsArray::GetTry(Rewards, found->second);
}

// An ID without an entry gets 0 here, which lies in the past: that chest can be opened.
int64_t ChestDataBase::GetRemaining(int ID) { return std::max<int64_t>(instance()._nextOpenUnix[ID] - NowUnix(), 0); }
void ChestDataBase::LimitCooldown(int ID, float seconds) {
    // Rounded up as SetCooldown does, or a fresh cooldown of 10.5 s, saved as 11, could count as
    // too long. With 3600 s allowed, 7200 left become 3600, and 3000 stay.
    if (float(GetRemaining(ID)) > std::ceil(seconds)) SetCooldown(ID, seconds);
}
void ChestDataBase::SetCooldown(int ID, float seconds) {
    instance()._nextOpenUnix[ID] = NowUnix() + int64_t(std::ceil(seconds));
}

} // namespace DiggerMode::Chest
