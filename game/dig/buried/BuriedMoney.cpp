#include "game/dig/buried/BuriedMoney.h"

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/render/world/Camera.h"
#include "game/core/impact/Impact.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(CoinItemConfig) { FIELDS(coinReward, rewardVariation) }
DESCRIBE(DiamondItemConfig) { FIELDS(gemReward, rewardVariation) }
DESCRIBE(CoinItem) { FIELDS(coinConfig) }
DESCRIBE(DiamondItem) { FIELDS(diamondConfig) }

double CoinItemConfig::GetFinalRewardAmount() const {
    return std::max(1.0, UtilsNumber::ParseCompactNumber(coinReward) *
                             (1 + gameRandom.range(-rewardVariation, rewardVariation)));
}
int DiamondItemConfig::GetFinalRewardAmount() const {
    if (rewardVariation <= 0) return gemReward;
    return std::max(1,
                    int(std::nearbyint(float(gemReward) * (1 + gameRandom.range(-rewardVariation, rewardVariation)))));
}

static void give(CurrencyType type, double amount, vec3 place, const CVK_Character& player) {
    Game::DataCurrency::earn(type, amount);
    const vec3 seen = glm::mix(place, player.object().position(), 0.5f); // it may still stick in the earth
    Impact::play("pick_up", seen);
    if (Ref<Camera> camera = Camera::main())
        flyToWallet(type, amount, camera->toScreen(seen), CurrencySpreadMode::Random);
}

void CoinItem::SetConfig(Ref<Asset> config) {
    if (auto coins = refCast<CoinItemConfig>(config)) coinConfig = coins;
}
bool CoinItem::Collect(CVK_Character& player) {
    if (!coinConfig) return false;
    const double amount = coinConfig->GetFinalRewardAmount();
    UINotificationText::Push(format("FOUND {0} COINS", std::floor(amount)));
    give(CurrencyType::Coin, amount, object().position(), player);
    return true;
}

void DiamondItem::SetConfig(Ref<Asset> config) {
    if (auto gems = refCast<DiamondItemConfig>(config)) diamondConfig = gems;
}
bool DiamondItem::Collect(CVK_Character& player) {
    if (!diamondConfig) return false;
    const int amount = diamondConfig->GetFinalRewardAmount();
    UINotificationText::Push(format("FOUND {0} GEMS", amount));
    give(CurrencyType::Gem, amount, object().position(), player);
    return true;
}
