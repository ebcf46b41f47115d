#include "game/dig/rewards/Chest.h"

#include "game/core/app/AppChance.h"
#include "game/core/extensions/ExtensionsArray.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/dig/pets/PetEvents.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/OwnedGoods.h"

namespace DiggerMode::Chest {

DESCRIBE(ChestReward) { FIELDS(Rarity, UnlockChance, Tool) }
DESCRIBE(ChestDataSO) { FIELDS(ID, Name, Thumbnail, IsAd, CurrencyType, Price, OpenDurationSecond, Rewards) }
DESCRIBE(ChestDataBase) { FIELDS(_nextOpenUnix, _waiting) }

Sprite ChestReward::Thumbnail() const { return Tool ? Tool->Thumbnail : Reward::Thumbnail(); }
bool ChestReward::Receive(int times) const {
    if (Tool) Tool->Data().Unlock();
    if (auto currency = Currency()) Game::DataCurrency::earn(*currency, ValueConverted() * times);
    return !Pet || Claim();
}
void ChestReward::Reveal() const {
    if (Tool) Tool->Reveal();
    if (Pet) StaticBus<DiggerMode::Pet::EventShowPet>::Post({Pet});
}

double ChestDataSO::PriceConverted() const { return UtilsNumber::ParseCompactNumber(Price); }
std::vector<Ref<ChestReward>> ChestDataSO::Claimable() const {
    std::vector<Ref<ChestReward>> claimable;
    std::ranges::copy_if(Rewards, std::back_inserter(claimable), [](auto& reward) { return !reward->IsOwned(); });
    return claimable;
}
int ChestDataSO::Draw() const {
    std::vector<float> chances;
    for (const Ref<ChestReward>& reward : Claimable()) chances.push_back(reward->UnlockChance);
    return chances.empty() ? -1 : UtilsApp::RandomWithProbably(chances);
}

Ref<ChestReward> ChestDataSO::DrawAndKeep() const {
    const int drawn = Draw();
    if (drawn < 0) return nullptr;
    Ref<ChestReward> reward = Claimable()[size_t(drawn)];
    ChestDataBase::instance()._waiting[ID] = int(std::ranges::find(Rewards, reward) - Rewards.begin());
    return reward;
}
Ref<ChestReward> ChestDataSO::Waiting() const {
    const auto& waiting = ChestDataBase::instance()._waiting;
    const auto found = waiting.find(ID);
    if (found == waiting.end()) return nullptr;
    Ref<ChestReward> reward = ExtensionsArray::GetTry(Rewards, found->second);
    return reward && !reward->IsOwned() ? reward : DrawAndKeep(); // he got that tool elsewhere: another thing for it
}
int ChestDataSO::Open() const {
    Ref<ChestReward> out = Waiting();
    if (!out) {
        if (!ChestDataBase::CanOpen(ID)) return -1;
        out = DrawAndKeep();
        ChestDataBase::SetCooldown(ID, OpenDurationSecond);
    }
    const std::vector<Ref<ChestReward>> claimable = Claimable();
    return out ? int(std::ranges::find(claimable, out) - claimable.begin()) : -1;
}
bool ChestDataSO::Take(int times) const {
    const Ref<ChestReward> reward = Waiting();
    if (!reward || !reward->Receive(times)) return false;
    ChestDataBase::instance()._waiting.erase(ID);
    return true;
}

int64_t ChestDataBase::GetRemaining(int ID) {
    const int64_t next = instance()._nextOpenUnix[ID], now = unixSeconds();
    return next > now ? next - now : 0;
}
void ChestDataBase::LimitCooldown(int ID, float seconds) {
    if (float(GetRemaining(ID)) > std::ceil(seconds)) SetCooldown(ID, seconds);
}
void ChestDataBase::SetCooldown(int ID, float seconds) {
    instance()._nextOpenUnix[ID] = unixSeconds() + int64_t(std::ceil(seconds));
}

} // namespace DiggerMode::Chest
