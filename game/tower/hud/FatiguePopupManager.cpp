/*
 * Counts how often the fatigue system on the same object changes to a level other than None. When
 * the count reaches the remote config's trigger, a popup offers a video in return for some seconds
 * without fatigue. The offer waits half a second and is dropped if he has recovered or another
 * popup is open. Only a rewarded video grants the immunity.
 */
#include "game/tower/hud/FatiguePopupManager.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/scenes/UIPopupConfirm.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "game/tower/climber/ClimbFatigueSystem.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(FatiguePopupManager) {
    FIELDS(_popupTemplate, _popupTitle)
    OPERATIONS(ResetFatigueCount, ForceShowPopup)
}

constexpr AdsPlacement placement = AdsPlacement::Morvane_UI_Gameplay_ButtonTired_Reward;

// A negative value in the remote config counts as 0, both in the texts and for the immunity.
static int freshSeconds() { return std::max(0, RemoteConfig::CONFIG().secondsNoFigure); }

void FatiguePopupManager::onCreate() {
    fatigueSystem = get<ClimbFatigueSystem>();
    if (!fatigueSystem) return logError("FatiguePopupManager requires a ClimbFatigueSystem on " + object().name());
    // Only this subscription leads to ShowPopup(), which is why that one can use fatigueSystem
    // unchecked.
    fatigueSystem->OnFatigueLevelChanged.add(this, [this](FatigueLevel level) {
        if (level != FatigueLevel::None) Tired();
    });
}

void FatiguePopupManager::Tired() {
    const bool isEnough = ++fatigueCount >= RemoteConfig::CONFIG().popupTriggerFatigueCount;
    if (!isEnough || hasShownPopupThisSession) return;
    // The count isn't reset here. With a trigger of 3, an offer that ShowPopup() holds back at the
    // third change is tried again at the fourth.
    callAfter(0.5f, &Self::ShowPopup);
}

static void watchVideo(Ref<ClimbFatigueSystem> fatigue, Ref<UIPopupConfirm> popup) {
    AdsHelper::ShowRewarded(
        [fatigue, popup](bool rewarded) {
            if (!rewarded) return UINotificationText::Push("Ad viewing failed!");
            if (fatigue) fatigue->SetFatigueImmunity(float(freshSeconds()));
            UINotificationText::Push(format("You won't get tired for {0} seconds!", freshSeconds()));
            if (popup) popup->Popup()->Close();
        },
        placement);
}

// Nobody is asked who has reached the roof, or let go, just after he grew tired, or who reads something else.
void FatiguePopupManager::ShowPopup() {
    if (fatigueSystem->CurrentFatigueLevel() != FatigueLevel::None && !::PopupManager::Count()) ForceShowPopup();
}

void FatiguePopupManager::ForceShowPopup() {
    // ResetFatigueCount() below takes this back once there is a popup. It stays set only when none
    // could be made, and then Tired() makes no more offers until a reset.
    hasShownPopupThisSession = true;
    const Ref<UIPopupConfirm> popup = ::PopupManager::Create<UIPopupConfirm>(_popupTemplate);
    if (!popup) return logError("FatiguePopupManager has no popup with a UIPopupConfirm on " + object().name());
    ResetFatigueCount();
    UINotificationText::Hide();
    popup->Construct(
        _popupTitle, format("You've been tired! \nWatch an ad to get {0} seconds of no fatigue?", freshSeconds()),
        [fatigue = fatigueSystem, popup] { watchVideo(fatigue, popup); },
        [] { AdsHelper::ShowInterstitial(placement); }, true);
    popup->SetThumbnail({"tired"});
}

} // namespace RiridAzaDuvu::Character::Movement
