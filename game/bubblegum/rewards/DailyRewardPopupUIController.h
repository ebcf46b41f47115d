// Shows what was won, to be taken once, or twice for an ad.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "game/bubblegum/rewards/PrizeHome.h"
#include "game/toolkit/ui/ItemIconUIUpdater.h"

namespace Game::Pelodrin::DailyReward {

class DailyRewardPopupUIController : public Component {
    COMPONENT(DailyRewardPopupUIController, Component)
public:
    void ShowPopup(const Items::ItemAmounts& rewardItems);
    void SetChest(const Sprite& closed, const Sprite& opened); // what is shown next springs out of it
    void HidePopup();
    // Told once how many times over the player takes what is shown. Whoever shows something new sends the others away.
    void SubscribeToClaimButton(std::function<void(int multiplier)> callback) { _onClaim.add(std::move(callback)); }
    void UnsubscribeAllFromClaimButton() { _onClaim.clear(); }

private:
    using Prize = std::vector<std::pair<Ref<Items::ItemSO>, int64_t>>;
    void onCreate() override;
    void Claim(int multiplier);
    void SendHome(int multiplier);
    void ClaimWithAd();
    static void Add(const Prize& prize);
    void BeginAnew();
    void SetClickable(bool clickable);

    Ref<Template> rewardItemUIUpdaterPrototype;
    Ref<SceneObject> gridLayoutContainer;
    Ref<CanvasGroup> canvasGroup;
    Ref<Button> claimButton, claimWithAdButton;
    Ref<SceneObject> auraImage, x2Text, title;
    Ref<Image> closedChest, openedChest;
    std::vector<Ref<PrizeHome>> homes; // of what can be won; other things fade away with the popup
    bool _isInChest = false;
    vec3 _initialTextScale{1};
    Prize _prize;
    int _offer = 0; // another number as soon as it is taken, or something else is shown
    Event<int> _onClaim;
    Tween _tween;
};

} // namespace Game::Pelodrin::DailyReward
