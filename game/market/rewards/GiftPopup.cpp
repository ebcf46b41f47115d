/*
 * Makes a card for each gift of the clock's cycle and turns a tap on it into a claim. The state
 * stays with the clock: whenever its seconds change, UpdateGUI lets the cards read their gifts
 * again. A claim goes through the gift first, then the card's show and the clock's event, and a
 * pet closes the popup last.
 */
#include "game/market/rewards/GiftPopup.h"

#include "engine/scene/Template.h"
#include "engine/ui/elements/Button.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/rewards/RewardCard.h"

DESCRIBE(GiftPopup) {
    NEEDED(_list, _item, _btnSkip)
    FIELDS(_skipPlace)
    OPERATIONS(Init, ButtonSkip_OnClick, UpdateGUI)
    d.ignored("items", "goSkip"); // cards are made from one
}

void GiftPopup::onCreate() {
    RewardPopup::onCreate();
    Init();
    _btnSkip->_onClick.add(this, &GiftPopup::ButtonSkip_OnClick);
    Clock().OnlineSecondsToday().eventValueChanged.add(this, &GiftPopup::UpdateGUI);
}
void GiftPopup::Init() {
    for (const Ref<RewardCard>& card : std::exchange(_items, {})) World::destroy(&card->object());
    for (const Ref<Gift>& gift : Clock().Gifts()) {
        Ref<RewardCard> card = _items.emplace_back(World::instantiate(_item, _list)->get<RewardCard>());
        card->Init(gift);
        card->Clicked.add(this, [this, gift, card] { Claim(gift, card); });
    }
    UpdateGUI();
}
void GiftPopup::UpdateGUI() {
    bool isPointed = false; // one hand is enough
    for (const Ref<RewardCard>& card : _items) {
        card->UpdateGUI();
        // The card's own UpdateGUI has just put a hand on it if it is ready. With cards 2 and 4
        // ready, 2 finds isPointed false and keeps its hand, and 4 loses it.
        if (card->IsReady() && std::exchange(isPointed, true)) card->Point(false);
    }
    _btnSkip->object().setActive(Clock().IsContainWaiting());
}

void GiftPopup::Claim(const Ref<Gift>& gift, const Ref<RewardCard>& card) {
    if (gift->IsClaimed()) return;
    if (!gift->IsClaimable()) return UINotificationText::Push(GameConstants::NotEnoughTime);
    // A refused claim stops here, so nothing is shown or posted for it.
    if (!gift->Claim()) return;
    ShowClaimed(*gift, *card);
    Clock().TellClaimed(gift);
    UpdateGUI();
    if (gift->Pet) CloseAndShow(gift->Pet);
}

void GiftPopup::ButtonSkip_OnClick() {
    // The answer holds the clock and not the popup, which may be closed before the video ends.
    AdsHelper::ShowRewarded(
        [clock = &Clock()](bool rewarded) {
            if (!rewarded) return UINotificationText::Hide(); // the gifts come all the same
            AdsHelper::Thank();
            clock->SkipAll();
            clock->TellSkipAll();
        },
        _skipPlace);
}
