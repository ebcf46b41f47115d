/*
 * Climbs to the popup it sits in and asks the cards below: one ready card says no, no cards at all
 * say yes.
 */
#include "game/market/rewards/RewardsHint.h"

#include "game/market/rewards/RewardCard.h"
#include "game/market/rewards/RewardPopup.h"

DESCRIBE(RewardsHint) {}

bool RewardsHint::IsTime() const {
    return std::ranges::none_of(object().getAbove<RewardPopup>()->object().getAllBelow<RewardCard>(),
                                [](const Ref<RewardCard>& card) { return card->IsReady(); });
}
