#include "game/dig/rewards/Chest.h"

#include "game/core/app/AppChance.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/dig/pets/PetEvents.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/OwnedGoods.h"

namespace DiggerMode::Chest {

DESCRIBE(ChestReward) { FIELDS(Rarity, UnlockChance, Tool) }
DESCRIBE(ChestDataSO) { FIELDS(ID, Name, Thumbnail, IsAd, CurrencyType, Price, OpenDurationSecond, Rewards) }
DESCRIBE(ChestDataBase) { FIELDS(_nextOpenUnix) }

Sprite ChestReward::Thumbnail() const { return Tool ? Tool->Thumbnail : Reward::Thumbnail(); }
bool ChestReward::Receive(int times) const {
    if (Tool) Tool->Data().Unlock();
    if (auto currency = Currency()) Game::DataCurrency::earn(*currency, ValueConverted() * times);
    return !Pet || Claim();
}
void ChestReward::Reveal() const {
    if (Tool) Tool->Reveal();
    if (auto pet = refCast<DiggerMode::Pet::PetConfig>(Pet)) StaticBus<DiggerMode::Pet::EventShowPet>::Post({pet});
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

int64_t ChestDataBase::GetRemaining(int ID) {
    return std::max<int64_t>(0, instance()._nextOpenUnix[ID] - unixSeconds());
}
void ChestDataBase::SetCooldown(int ID, float seconds) {
    instance()._nextOpenUnix[ID] = unixSeconds() + int64_t(std::ceil(seconds));
    Save();
}

} // namespace DiggerMode::Chest
