/*
 * Shows the good that was last selected in the shop above it, and handles buying and equipping it.
 * Selected brings the good and Changed says that its state may differ; both lead to UpdateGUI,
 * which draws everything from _config. A purchase goes through refusal, payment or video, and then
 * Receive; after a paid one GoOn decides whether the shop offers more or closes.
 */
#include "game/market/goods/ShopPanel.h"

#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/goods/FittingRoom.h"
#include "game/market/goods/PriceTag.h"
#include "game/market/goods/Shop.h"

DESCRIBE(ShopPanel) {
    NEEDED(_root, _thumbnail, _customer, _txtName, _price, _btnUnlock, _btnEquip, _goEquipped)
    FIELDS(_txtDescription, _txtFactors, _barFactors, _barGains, _goWorse, _goShine, _videoPlace)
    OPERATIONS(UpdateGUI, OnUnlockButtonClicked, UnlockAndEquip, OnEquipButtonClicked, ButtonUnlock_OnClick,
               ButtonEquip_OnClick)
    d.also("nameText", "_txtName");
    d.also("unlockButton", "_btnUnlock");
    d.also("equipButton", "_btnEquip");
    d.also("equippedIndicator", "_goEquipped");
    // Factors have a list, and a price its tag.
    d.ignored("powerText", "coinText", "txtEnergy", "costText", "txtCost", "costCoin", "costAds");
}

void ShopPanel::onCreate() {
    _shop = object().getAbove<Shop>();
    _shop->Selected.add(this, [this](const Ref<Good>& selected) {
        _config = selected;
        UpdateGUI();
    });
    _shop->Changed.add(this, &ShopPanel::UpdateGUI);
    _btnUnlock->_onClick.add(this, &ShopPanel::ButtonUnlock_OnClick);
    _btnEquip->_onClick.add(this, &ShopPanel::ButtonEquip_OnClick);
    // Nothing is chosen yet, so this hides the panel until the first selection.
    UpdateGUI();
}

void ShopPanel::UpdateGUI() {
    const bool isShown = _config && _config->CanPreview();
    _root->setActive(isShown);
    // Everything below, and the two methods called at the end, rely on a _config that is set.
    if (!isShown) return;
    const bool isUnlocked = _config->IsUnlocked(), isEquipped = _config->IsEquipped();
    _thumbnail->setSprite(_config->Thumbnail);
    _customer->Show(*_config);
    _txtName->setText(_config->Name);
    if (_txtDescription) _txtDescription->setText(_config->Description);
    _price->Show(_config);
    _btnUnlock->object().setActive(!isUnlocked);
    _btnEquip->object().setActive(isUnlocked && !isEquipped);
    _goEquipped->setActive(isEquipped);
    ShowFactors();
    ShowWorth();
}

// Who can't read sees what is a step back, and still may take it.
void ShopPanel::ShowWorth() {
    const bool isWorse = _config->IsWorse();
    _btnEquip->object().setLocalScale(vec3(isWorse ? 0.7f : 1));
    _btnEquip->get<Shape>()->setCandy(isWorse ? "paper" : "leaf");
    _thumbnail->setAlpha(isWorse ? 0.5f : 1);
    if (const Ref<HandHint> hint = _btnEquip->object().getBelow<HandHint>(true)) hint->ShowWhile(!isWorse);
    if (_goWorse) _goWorse->setActive(isWorse);
    for (const Ref<SceneObject>& shine : _goShine) shine->setActive(!isWorse);
}

void ShopPanel::ShowFactors() {
    const std::vector<double> factors = _config->Factors();
    // The good may have more factors than the panel has texts, or fewer; only pairs are filled,
    // and the remaining texts keep what they had.
    for (size_t i = 0; i < std::min(factors.size(), _txtFactors.size()); i++) {
        _txtFactors[i]->setText(_config->Tell(factors[i]));
        // There may be fewer bars than texts. _barGains is read with the same index, so it has to
        // be at least as long as _barFactors.
        if (i >= _barFactors.size()) continue;
        const Ref<Good> used = _shop->Goods().GetCurrent();
        const float chosen = PartOutdone(i, *_config);
        _barGains[i]->setValue(chosen);
        // The front bar never exceeds the one behind it. Among five goods that rise in order, with
        // the second in use and the fourth chosen, it stands at 0.4 before 0.8, and the difference
        // is the gain. For a worse choice both are equal and no gain shows.
        _barFactors[i]->setValue(used ? std::min(chosen, PartOutdone(i, *used)) : chosen);
    }
}
// Bars grow by equal steps: so the next good is plainly better, however little it adds.
float ShopPanel::PartOutdone(size_t factor, const Good& good) const {
    const std::vector<Ref<Good>>& all = _shop->Goods().Configs();
    const double value = good.Factors()[factor];
    // Counts the goods that are no better in this factor, itself included. Values of 10, 12 and 50
    // give bars of 1/3, 2/3 and 1, and equal values give equal bars.
    const auto outdone = std::ranges::count_if(all, [&](auto& other) { return other->Factors()[factor] <= value; });
    return float(outdone) / float(all.size());
}

// Static, because the answer to a video may come when the panel shows another good; it works on
// the good it is handed and not on _config.
void ShopPanel::Receive(Good& good) {
    good.Buy();
    good.Celebrate();
}

void ShopPanel::UnlockAndEquip() {
    if (_config) Receive(*_config);
}

void ShopPanel::ButtonUnlock_OnClick() {
    // A second press after the purchase must not charge him again.
    if (!_config || _config->IsUnlocked()) return;
    // Asked before any payment or video, so that he never pays for what he would then be refused.
    if (const std::string_view refusal = _config->Refusal(); !refusal.empty()) return Refuse(refusal);
    if (_config->PaidWith() == UnlockType::Ads)
        return AdsHelper::ShowRewarded(
            [good = _config](bool rewarded) {
                // The good was captured when the video began, so a choice made meanwhile doesn't
                // change what he receives.
                if (rewarded) Receive(*good);
            },
            _videoPlace);
    if (_config->Pay()) {
        // Played on the parent, since UpdateGUI hides the button itself once the good is unlocked.
        ButtonAnswer::Bought(*_btnUnlock->object().parent());
        UnlockAndEquip();
        return GoOn(_config).forget();
    }
    Refuse(_config->Currency() == CurrencyType::Gem ? "Not enough gems!" : GameConstants::MsgNotEnoughMoney);
}
// He is shown what else he can pay for, or let go to try what he wears now: the shop is gone when his party ends.
Task<> ShopPanel::GoOn(Ref<Good> bought) {
    co_await seconds(1);
    // Much can happen in that second: if he has chosen something else, wears another good or is
    // closing the shop, he is left to it.
    if (_config != bought || !bought->IsEquipped() || _shop->IsClosing()) co_return;
    if (const Ref<Good> best = _shop->Goods().BestToBuy())
        _shop->Select(best);
    else
        _shop->CloseForGood();
}
void ShopPanel::Refuse(std::string_view reason) {
    ButtonAnswer::Refused(_btnUnlock);
    UINotificationText::Push(reason);
}

void ShopPanel::ButtonEquip_OnClick() {
    if (!_config || !_config->IsUnlocked()) return;
    _config->Equip();
    // The shop spreads this to the list as well, where the good worn until now has to lose its
    // mark.
    _shop->Refresh();
}
