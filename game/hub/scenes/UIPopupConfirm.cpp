/*
 * A yes-or-no dialog that is filled in from outside: Create opens it, Construct sets its texts and
 * answers, and Warn or SetWithinReach then change the look of the confirming button. Neither
 * button does anything until CanClose allows it.
 */
#include "game/hub/scenes/UIPopupConfirm.h"

#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/shared/FactoryPrototype.h"

DESCRIBE(UIPopupConfirm) {
    NEEDED(_txtTitle, _txtDescription, _thumbnail, _btnYes, _btnNo, _goNormal, _goAds, _goTick, _goBin)
    OPERATIONS(ButtonNo_OnClick)
}

Ref<UIPopupConfirm> UIPopupConfirm::Create() {
    return PopupManager::Create<UIPopupConfirm>(FactoryPrototype::PopupConfirm());
}

void UIPopupConfirm::onCreate() {
    _btnYes->_onClick.add(this, &UIPopupConfirm::ButtonYes_Onclick);
    _btnNo->_onClick.add(this, &UIPopupConfirm::ButtonNo_OnClick);
}

void UIPopupConfirm::Construct(std::string_view title, std::string_view description, std::function<void()> onConfirm,
                               std::function<void()> onRefuse, bool useAdsIcon) {
    _onConfirm = std::move(onConfirm);
    _onRefuse = std::move(onRefuse);
    _txtTitle->setText(title);
    _txtDescription->setText(description);
    _goNormal->setActive(!useAdsIcon);
    _goAds->setActive(useAdsIcon);
}

void UIPopupConfirm::SetThumbnail(const Sprite& thumbnail) { _thumbnail->setSprite(thumbnail); }

void UIPopupConfirm::Warn() {
    _btnYes->get<Shape>()->setCandy("berry");
    _goTick->setActive(false);
    _goBin->setActive(true);
}

void UIPopupConfirm::SetWithinReach(bool isWithinReach) {
    // Only the look changes: the button can still be pressed and _onConfirm still runs, so the
    // callback itself has to check whether the thing can be had.
    _btnYes->get<Shape>()->setCandy(isWithinReach ? "leaf" : "stone");
    _goTick->setActive(isWithinReach);
}

void UIPopupConfirm::ButtonYes_Onclick() {
    if (CanClose() && _onConfirm) _onConfirm();
}
void UIPopupConfirm::ButtonNo_OnClick() {
    if (!CanClose()) return;
    // The refusal is reported while the popup is still open, and an empty callback just closes it.
    if (_onRefuse) _onRefuse();
    Popup()->Close();
}
