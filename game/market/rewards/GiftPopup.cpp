#include "game/market/rewards/GiftPopup.h"

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/shared/GameConstants.h"

DESCRIBE(GiftPopup) { FIELDS(_list, _item, _btnSkip, _skipPlace) }

void GiftPopup::onCreate() {
    RewardPopup::onCreate();
    for (const Ref<Gift>& gift : Clock().Gifts()) {
        Ref<RewardCard> card = World::instantiate(_item, _list)->get<RewardCard>();
        card->Clicked.add(this, [this, gift] { Claim(gift); });
        _cards.emplace_back(gift, card);
    }
    _btnSkip->_onClick.add(this, &GiftPopup::Skip);
    Clock().OnlineSeconds().eventValueChanged.add(this, &GiftPopup::UpdateGUI);
    UpdateGUI();
}

void GiftPopup::UpdateGUI() {
    for (auto& [gift, card] : _cards) {
        const int left = Clock().RemainSeconds(*gift);
        if (Clock().IsClaimed(*gift))
            card->Show(*gift, "Claimed", RewardState::Claimed);
        else if (left <= 0)
            card->Show(*gift, "Claim!", RewardState::Ready);
        else
            card->Show(*gift, format("{0:00}:{1:00}", left / 60, left % 60), RewardState::Waiting);
    }
    _btnSkip->object().setActive(Clock().IsContainWaiting());
}

void GiftPopup::Claim(const Ref<Gift>& gift) {
    if (Clock().IsClaimed(*gift)) return;
    if (!Clock().IsClaimable(*gift)) return UINotificationText::Push(GameConstants::NotEnoughTime);
    if (!Clock().Claim(*gift)) return;
    UpdateGUI();
    OnClaimed(*gift);
    if (gift->Pet) CloseAndShow(gift->Pet);
}

void GiftPopup::Skip() {
    AdsHelper::WatchFor([clock = &Clock()] { clock->SkipAll(); }, _skipPlace);
}
