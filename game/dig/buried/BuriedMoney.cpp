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
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"

using DiggerMode::Character::Animation::DiggerAnimationController;
using DiggerMode::Pet::DigMode_PetContainer;

DESCRIBE(CoinItemConfig) {
    FIELDS(coinReward, rewardVariation)
    d.ignored("itemName", "description", "triggerRadius"); // for whoever edits it; its template knows its size
}
DESCRIBE(DiamondItemConfig) {
    FIELDS(gemReward, rewardVariation)
    d.ignored("itemName", "description", "triggerRadius"); // for whoever edits it; its template knows its size
}
DESCRIBE(FindTrick) { FIELDS(model, impact, turns, height) }
DESCRIBE(BuriedMoney) {}
DESCRIBE(CoinItem) {
    NEEDED(_look, _holders)
    FIELDS(coinConfig)
    OPERATIONS(SetRewardAmount)
}
DESCRIBE(DiamondItem) {
    FIELDS(diamondConfig)
    OPERATIONS(SetRewardAmount)
}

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
    Impact::expect(PouredImpact());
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
    UINotificationText::PushAtFoot(format(found, std::floor(rewardAmount))); // his stroke has laid bare more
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

// It goes along with its finder, who mostly falls into his new hole just then. The deeper it lay, the more often it
// hops over his head; with each hop it pours out what it holds.
void BuriedMoney::Parade(Tween& end) {
    if (!finder) return;
    constexpr float soles = 0.5f, rise = 0.4f, leap = 0.3f, hop = 0.22f; // metres; seconds
    constexpr float size = 0.65f;                                        // his face stays free
    constexpr int mostHops = 4;
    const int hops = std::max(1, int(std::ceil(Deep() * mostHops)));
    const vec3 place = axisUp * (Trick().height - soles);
    object().setParent(finder);
    end.append(jumpTo(&object(), place, rise, 1, leap)).join(scaleTo(&object(), size, leap));
    end.append(rotateTo(&object(), Trick().turns, hop * float(hops), TurnKind::OwnAxes));
    for (int i = 0; i < hops; i++) {
        const float begin = leap + hop * float(i);
        end.insert(begin, jumpTo(&object(), place, rise, 1, hop)).callAt(begin + hop / 2, [this] { Pour(); });
    }
}

void BuriedMoney::Pour() {
    Impact::play(PouredImpact(), object().position(), {.figure = finder, .size = lerp(0.9f, 1.4f, Deep())});
}

void CoinItem::Initialize() {
    BuriedMoney::Initialize();
    for (const FindTrick& one : _holders) ModelRenderer::expect(one.model), Impact::expect(one.impact);
}
void CoinItem::ResetItemState() {
    BuriedMoney::ResetItemState();
    holder.reset();
}
// From socks under the lawn to chests at the bottom, and larger on the way. Six in a row are never alike, and the next
// way down has others.
void CoinItem::Appear() {
    if (holder) return;
    static size_t next = 0;
    const size_t all = std::min<size_t>(9, _holders.size()), kinds = std::min<size_t>(6, all); // that lie equally deep
    size_t found = size_t(std::round(Deep() * float(all - kinds)));
    while (found % kinds != next % kinds) ++found;
    next++;
    const Ref<DigMode_World_Config> world = DigMode_Static::CurrentWorld();
    holder = found + all * (world ? world->WaysDown() % (_holders.size() / all) : 0);
    _look->setModel(_holders[*holder].model);
    _look->object().setLocalScale(vec3(lerp(1.f, 1.3f, Deep())));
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
