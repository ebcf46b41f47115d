/*
 * Gives a reward to the player and describes it for cards and wheels. Nearly everything asks
 * Currency first: with one, the amount counts, and without one, the pet, if there is any.
 * HandleClaim does the earning, while Ring and Fly are only for ear and eye.
 */
#include "game/market/rewards/Reward.h"

#include "engine/base/Format.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/shared/FactoryAudio.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(Reward) { FIELDS(Type, ThumbnailType, Value, Pet) }
DESCRIBE(TimedReward) {}

std::optional<CurrencyType> Reward::Currency() const {
    // Holds only while the currencies come before Pet in Reward_Type and have the same numbers in
    // CurrencyType; a new one has to keep to both.
    return IsCurrency() ? std::optional(CurrencyType(Type)) : std::nullopt; // numbered alike
}

Sprite Reward::Thumbnail() const {
    if (auto currency = Currency()) return FactoryCurrency::GetInfo(*currency).Thumbnail(ThumbnailType);
    return Pet ? Pet->Thumbnail : Sprite();
}
std::string Reward::Desc() const {
    if (IsCurrency()) return Type == Reward_Type::Cup ? "" : Value.Text();
    return Pet ? "Pet " + Pet->PetName : "";
}
std::string Reward::FullName() const { return Pet ? Pet->PetName : format("{} {}s", Value.Text(), nameOf(Type)); }

bool Reward::HandleClaim() const {
    if (auto currency = Currency()) {
        Game::DataCurrency::earn(*currency, ValueConverted());
        return true;
    }
    // With neither currency nor pet there is nothing that could be refused, so the claim counts as
    // done.
    if (!Pet || Pet->Receive()) return true;
    UINotificationText::Push(Pet->MsgNoRoom());
    return false;
}

void Reward::Ring() const {
    auto currency = Currency();
    if (!currency) return;
    AudioManager::Play(*currency == CurrencyType::Cup   ? FactoryAudio::SfxCupClaim()
                       : *currency == CurrencyType::Gem ? FactoryAudio::SfxGemClaim()
                                                        : FactoryAudio::SfxCoinClaim(),
                       false);
}
// A value of 50 with times 3 lets 150 fly, and the sound still plays once.
void Reward::Fly(vec3 from, int times) const {
    auto currency = Currency();
    if (!currency) return;
    Ring();
    flyToWallet(*currency, ValueConverted() * times, from);
}
