// Shows what was won, to be taken once, or twice for an ad.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Button.h"
#include "game/bubblegum/items/ItemSO.h"
#include "game/toolkit/ui/ItemIconUIUpdater.h"

namespace Game::Pelodrin::DailyReward {

class DailyRewardPopupUIController : public Component {
    COMPONENT(DailyRewardPopupUIController, Component)
public:
    void ShowPopup(const Items::ItemAmounts& rewardItems);
    // Whoever shows the popup next is told, once, how many times over the player takes it.
    void SubscribeToClaimButton(std::function<void(int multiplier)> callback) { _onClaim = std::move(callback); }

private:
    void onCreate() override;
    void Claim(int multiplier);
    void ClaimWithAd();
    void HidePopup();
    void BeginAnew();
    void SetClickable(bool clickable);

    Ref<Template> rewardItemUIUpdaterPrototype;
    Ref<SceneObject> gridLayoutContainer;
    Ref<CanvasGroup> canvasGroup;
    Ref<Button> claimButton, claimWithAdButton;
    Ref<SceneObject> auraImage, x2Text;
    vec3 _initialTextScale{1};
    std::function<void(int)> _onClaim;
    Tween _tween;
};

} // namespace Game::Pelodrin::DailyReward
