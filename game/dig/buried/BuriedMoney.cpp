#include "game/dig/buried/BuriedMoney.h"

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/pets/DigMode_PetContainer.h"
#include "game/dig/player/body/DiggerAnimationController.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"

using DiggerMode::Character::Animation::DiggerAnimationController;
using DiggerMode::Pet::DigMode_PetContainer;

DESCRIBE(CoinItemConfig) { FIELDS(coinReward, rewardVariation) }
DESCRIBE(DiamondItemConfig) { FIELDS(gemReward, rewardVariation) }
DESCRIBE(FindTrick) { FIELDS(model, impact, turns, hops, height) }
DESCRIBE(BuriedMoney) {}
DESCRIBE(CoinItem) {
    NEEDED(_look, _holders)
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
    finder = nullptr;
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
    finder = collector;
    if (const auto figure = finder ? finder->getBelow<DiggerAnimationController>() : nullptr) figure->Cheer();
    if (const auto pets = finder ? finder->getBelow<DigMode_PetContainer>() : nullptr) pets->ShareJoy();
    if (Ref<Camera> camera = Camera::main())
        flyToWallet(currency, rewardAmount, camera->toScreen(place), CurrencySpreadMode::Random);
    DestroyItem();
}

void BuriedMoney::PlayCollectionEffect(vec3 position) { Impact::play(Trick().impact, position); }

void BuriedMoney::Parade(Tween& end) {
    if (!finder) return;
    constexpr float soles = 0.5f, rise = 0.5f, leap = 0.3f, stays = 0.35f; // metres; seconds
    const FindTrick& trick = Trick();
    const vec3 place = finder->position() + axisUp * (trick.height - soles);
    end.append(jumpTo(&object(), place, rise, 1, leap, Space::World))
        .append(jumpTo(&object(), place, rise, trick.hops, leap * float(trick.hops), Space::World))
        .join(rotateTo(&object(), trick.turns, leap * float(trick.hops), TurnKind::OwnAxes))
        .interval(stays);
}

void CoinItem::Initialize() {
    BuriedMoney::Initialize();
    for (const FindTrick& one : _holders) ModelRenderer::expect(one.model), Impact::expect(one.impact);
}
void CoinItem::ResetItemState() {
    BuriedMoney::ResetItemState();
    holder.reset();
}
void CoinItem::Appear() {
    static size_t next = 0; // nobody finds the same thing twice in a row
    if (!holder) _look->setModel(_holders[*(holder = next++ % _holders.size())].model);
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
