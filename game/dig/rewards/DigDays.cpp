/*
 * Describes the types of the daily reward to the engine and asks for an interstitial break when
 * its popup opens and when it closes, each with its own placement.
 */
#include "game/dig/rewards/DigDays.h"

#include "game/hub/ads/AdsHelper.h"
#include "game/market/rewards/RewardCard.h"

namespace Game::DigMode {

DESCRIBE(DigMode_Factory_DailyReward) {}
DESCRIBE(DigMode_DataDailyReward) {}
ALIASES(DigMode_DailyReward_Config, DigMode_DailyReward_Item)
DESCRIBE(DigMode_DailyReward_Button) {}
DESCRIBE(DigMode_DailyReward_Popup) {}

void DigMode_DailyReward_Popup::OnOpened() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_DailyReward_Open);
}
void DigMode_DailyReward_Popup::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_DailyReward_Close);
}

} // namespace Game::DigMode
