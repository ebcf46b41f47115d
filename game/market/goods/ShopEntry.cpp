/*
 * Shows one good of a shop's list and passes clicks on to the shop. Init ties it to the shop's two
 * events: Selected tells it which good is chosen, Changed that something is owned or used anew.
 * Both end in Refresh, which works out the whole look again from the good and the choice.
 */
#include "game/market/goods/ShopEntry.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/market/goods/PriceTag.h"
#include "game/market/goods/Shop.h"

DESCRIBE(ShopEntry) {
    NEEDED(_thumbnail, _txtName, _price, _goSelected, _goOwned, _goEquipped, _goLocked)
    FIELDS(_goBetter, _goToChoose, _handTry, _root)
    OPERATIONS(InitGUI, Refresh)
    d.also("_goLocked100", "_goLocked");
    d.ignored("goSelectedBG", "goLocked50", "lockObject"); // one frame and one lock say it
}

void ShopEntry::Init(Ref<Shop> shop, Ref<Good> config) {
    _shop = shop;
    _config = config;
    InitGUI();
    shop->Selected.add(this, &ShopEntry::OnSelected);
    shop->Changed.add(this, &ShopEntry::Refresh);
    if (!_root) return;
    _root->setLocalScale(vec3(0));
    // Each entry waits 0.05 seconds longer than the one before it: the fourth, with index 3,
    // starts after 0.15.
    tween(scaleTo(_root, 1, 0.25f).ease(Ease::OutBack).delay(0.05f * float(object().siblingIndex())))
        .unscaled()
        .endWith(this);
}

void ShopEntry::InitGUI() {
    _thumbnail->setSprite(_config->Thumbnail);
    _txtName->setText(_config->Name);
    Refresh();
}
void ShopEntry::Refresh() {
    const bool isUnlocked = _config->IsUnlocked(), isEquipped = _config->IsEquipped();
    // Near is what he owns or what comes next in view; only near goods that are still locked show
    // a price.
    const bool isNear = isUnlocked || _config->IsViewNext();
    _goOwned->setActive(isUnlocked && !isEquipped);
    _goEquipped->setActive(isEquipped);
    _goLocked->setActive(!isUnlocked);
    if (_goBetter) _goBetter->setActive(!isEquipped && _config == _shop->Goods().BestOwned());
    if (_handTry) _handTry->ShowWhile(_config->IsToTry());
    _price->Show(_config);
    _price->object().setActive(!isUnlocked && isNear);
    // Full strength takes both: it is near, and it is owned or nothing refuses its purchase. The
    // others are faded to 0.35.
    _thumbnail->setAlpha(isNear && (isUnlocked || _config->Refusal().empty()) ? 1 : 0.35f);
    if (_goToChoose) _goToChoose->setActive(_selected != _config && !(_selected && _selected->IsBestToBuy()));
}

// Every entry hears of every choice, also of another good; that is how the one chosen before loses
// its frame.
void ShopEntry::OnSelected(const Ref<Good>& selected) {
    _goSelected->setActive(selected == _config && _config->CanPreview());
    _selected = selected;
    Refresh();
}

void ShopEntry::Button_OnClick() {
    if (_config->IsUnlocked() || _config->CanUnlock()) return _shop->Select(_config);
    ButtonAnswer::Refused(button());
}
