/*
 * Derives a gift's state from the clock of its table: claimed if so recorded, else ready once
 * today's online seconds reach its total, else waiting. The table links itself to its gifts when
 * it initializes, and whatever asks the clock needs that link first.
 */
#include "game/market/rewards/Gift.h"

#include "game/core/extensions/ExtensionsArray.h"
#include "game/core/widgets/TextUtilities.h"
#include "game/market/rewards/GiftClock.h"

DESCRIBE(Gift) { FIELDS(ID, RequireMinutes, RequireSeconds) }
DESCRIBE(GiftTier) {
    FIELDS(WorldID, Gifts)
    d.also("Space", "WorldID");
}
DESCRIBE(GiftTable) { FIELDS(_tiers) }

GiftClock& Gift::Clock() const { return _table->Clock(); }
int Gift::RemainSeconds() const { return TotalSeconds() - Clock().OnlineSecondsToday().value(); }
bool Gift::IsClaimed() const { return Clock().Get(ID).IsClaimed(); }
bool Gift::Claim() const {
    // The reward is handed out before the claim is recorded, so a gift that finds no room stays
    // claimable.
    if (!IsClaimable() || !HandleClaim()) return false;
    Clock().Get(ID).Claim();
    // Last, because the clock's lists are made from the state just changed.
    Clock().UpdateClaimStatus();
    return true;
}

RewardState Gift::State() const {
    return IsClaimed() ? RewardState::Claimed : IsClaimable() ? RewardState::Ready : RewardState::Waiting;
}
std::string Gift::Title() const {
    if (IsClaimed()) return "Claimed";
    const int left = RemainSeconds();
    return left > 0 ? TextUtilities::ToClockFormatMMSS(float(left)) : "Claim!";
}

void GiftTable::OnInitialize() {
    for (const GiftTier& tier : _tiers)
        for (const Ref<Gift>& gift : tier.Gifts) gift->_table = this;
}
const std::vector<Ref<Gift>>& GiftTable::Of(int worldID) const {
    // Static, since the reference returned has to outlive the call.
    static const std::vector<Ref<Gift>> none;
    return _tiers.empty() ? none : ExtensionsArray::GetClamp(_tiers, worldID - 1).Gifts;
}
