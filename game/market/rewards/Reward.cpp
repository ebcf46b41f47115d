#include "game/market/rewards/Reward.h"

#include "engine/ui/Interface.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/shared/FactoryAudio.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(Reward) { FIELDS(Type, ThumbnailType, Value, Pet) }

std::optional<CurrencyType> Reward::Currency() const {
    switch (Type) {
    case RewardType::Coin: return CurrencyType::Coin;
    case RewardType::Gem: return CurrencyType::Gem;
    case RewardType::Cup: return CurrencyType::Cup;
    default: return {};
    }
}
double Reward::ValueConverted() const { return UtilsNumber::ParseCompactNumber(Value); }

Sprite Reward::Thumbnail() const {
    if (auto currency = Currency()) return FactoryCurrency::GetInfo(*currency).Thumbnail(ThumbnailType);
    return Pet ? Pet->Thumbnail : Sprite();
}
std::string Reward::Desc() const {
    if (Currency()) return Value;
    return Pet ? "Pet " + Pet->Name : "";
}

bool Reward::Claim() const {
    if (auto currency = Currency()) {
        Game::DataCurrency::earn(*currency, ValueConverted());
        return true;
    }
    if (Pet && Pet->Receive()) return true;
    UINotificationText::Push("Pet inventory is full!");
    return false;
}

static Ref<AudioConfig> claimSound(CurrencyType type) {
    switch (type) {
    case CurrencyType::Cup: return FactoryAudio::SfxCupClaim();
    case CurrencyType::Gem: return FactoryAudio::SfxGemClaim();
    default: return FactoryAudio::SfxCoinClaim();
    }
}
void Reward::Fly() const { Fly(vec3(glm::floor(Interface::screenSize() / 2.0f), 0)); }
void Reward::Fly(vec3 from, int times) const {
    auto currency = Currency();
    if (!currency) return;
    AudioManager::Play(claimSound(*currency), false);
    flyToWallet(*currency, ValueConverted() * times, from);
}
