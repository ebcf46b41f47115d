/*
 * Describes the types of the timed gifts, starts their cycle anew on the event of a best world,
 * and asks for an interstitial break when the popup opens and closes.
 */
#include "game/dig/rewards/DigGifts.h"

#include "engine/base/Format.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/market/rewards/RewardCard.h"

namespace Game::DigMode {

DESCRIBE(DigMode_Factory_DailyGift) {}
DESCRIBE(DigMode_DataDailyGift) {}
ALIASES(DigMode_DailyGift_Config, DigMode_DailyGift_Item)
DESCRIBE(DigMode_DailyGift_Manager) {}
DESCRIBE(DigMode_DailyGift_Button) {}
DESCRIBE(DigMode_DailyGift_Popup) {}

// Subscribed during static initialisation, so no scene object has to exist for it. A running
// manager changes the tier and resets; without one, the record is reset directly.
static const auto newCycle = StaticBus<Event_DigMode_World_Best>::Subscribe([] {
    if (auto manager = DigMode_DailyGift_Manager::Instance()) return manager->SwitchGiftTierAndReset();
    DigMode_DataDailyGift::Reset();
});

void DigMode_DailyGift_Popup::ShowPet(PetKind& pet) {
    UINotificationText::Push(format("You received: {0}!", pet.PetName));
    pet.Reveal();
}
void DigMode_DailyGift_Popup::OnOpened() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_DailyGift_Open);
}
void DigMode_DailyGift_Popup::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_DailyGift_Close);
}

} // namespace Game::DigMode
