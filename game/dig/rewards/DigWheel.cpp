/*
 * Describes the types of the lucky wheel, decides when it is available and asks for an
 * interstitial break as its popup opens and closes.
 */
#include "game/dig/rewards/DigWheel.h"

#include "game/hub/ads/AdsHelper.h"

namespace Game::DigMode {

DESCRIBE(Factory_DigMode_LuckyWheel) {}
DESCRIBE(DigMode_DataLuckyWheel) {}
ALIASES(DigMode_LuckyWheel_Config, DigMode_LuckyWheel_Item)
DESCRIBE(DigMode_LuckyWheel_Button) {}
DESCRIBE(DigMode_LuckyWheel_Checker) {}
DESCRIBE(DigMode_LuckyWheel) {}

// A best world of 0 keeps the wheel unavailable; from 1 on it is there.
bool DigMode_LuckyWheel_Checker::IsAvailable() const { return DiggerMode::DataDigMode_World::BestWorld().value() > 0; }

void DigMode_LuckyWheel::OnOpened() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_LuckyWheel_Open);
}
void DigMode_LuckyWheel::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_LuckyWheel_Close);
}

} // namespace Game::DigMode
