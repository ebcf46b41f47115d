#include "game/dig/buried/BuriedMoney.h"

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/player/body/DiggerAnimationController.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"

using DiggerMode::Character::Animation::DiggerAnimationController;

DESCRIBE(CoinItemConfig) { FIELDS(coinReward, rewardVariation) }
DESCRIBE(DiamondItemConfig) { FIELDS(gemReward, rewardVariation) }
DESCRIBE(BuriedMoney) {}
DESCRIBE(CoinItem) {
    NEEDED(_look, _looks)
    FIELDS(coinConfig)
}
DESCRIBE(DiamondItem) { FIELDS(diamondConfig) }

double CoinItemConfig::GetFinalRewardAmount() const {
    return std::max(1.0, CoinRewardAmount() * (1 + gameRandom.range(-rewardVariation, rewardVariation)));
}
int DiamondItemConfig::GetFinalRewardAmount() const {
    if (rewardVariation <= 0) return gemReward;
    return std::max(1,
                    int(std::nearbyint(float(gemReward) * (1 + gameRandom.range(-rewardVariation, rewardVariation)))));
}

void BuriedMoney::Initialize() {
    UndergroundItemBase::Initialize();
    CalculateRewardAmount();
}

void BuriedMoney::ResetItemState() {
    UndergroundItemBase::ResetItemState();
    isCollected = false;
    CalculateRewardAmount();
}

void BuriedMoney::Collect(Ref<SceneObject> collector) {
    if (!IsActive() || std::exchange(isCollected, true)) return;
    const char* found = currency == CurrencyType::Gem ? "FOUND {0} GEMS" : "FOUND {0} COINS";
    UINotificationText::Push(format(found, std::floor(rewardAmount)));
    Game::DataCurrency::earn(currency, rewardAmount);
    const vec3 place = object().position();
    const vec3 seen = collector ? glm::mix(place, collector->position(), 0.5f) : place; // it may still stick in earth
    PlayCollectionEffect(seen);
    if (const auto finder = collector ? collector->getBelow<DiggerAnimationController>() : nullptr) finder->Cheer();
    if (Ref<Camera> camera = Camera::main())
        flyToWallet(currency, rewardAmount, camera->toScreen(seen), CurrencySpreadMode::Random);
    DestroyItem();
}

void BuriedMoney::PlayCollectionEffect(vec3 position) { Impact::play("pick_up", position); }

void CoinItem::Initialize() {
    BuriedMoney::Initialize();
    for (const std::string& model : _looks) ModelRenderer::expect(model);
    _look->setModel(effectRandom.pick(_looks));
}
void CoinItem::ResetItemState() {
    BuriedMoney::ResetItemState();
    _look->setModel(effectRandom.pick(_looks));
}
void CoinItem::SetConfig(Ref<Asset> config) {
    if (auto coins = refCast<CoinItemConfig>(config)) SetCoinConfig(coins);
}
void CoinItem::CalculateRewardAmount() {
    if (coinConfig) rewardAmount = coinConfig->GetFinalRewardAmount();
}

void DiamondItem::SetConfig(Ref<Asset> config) {
    if (auto gems = refCast<DiamondItemConfig>(config)) SetDiamondConfig(gems);
}
void DiamondItem::CalculateRewardAmount() {
    if (diamondConfig) rewardAmount = diamondConfig->GetFinalRewardAmount();
}
