/*
 * Ties a ready-made action to the click of a button. UIButtonBase finds the button and registers
 * Button_OnClick, which the derived classes override to change the scene, open a popup, view or
 * address, or make an object. Where something is opened, the event is told first and the virtual
 * hook for derived classes runs after it.
 */
#include "game/core/ui/UIButtons.h"

#include "engine/base/Log.h"
#include "engine/scene/Application.h"
#include "engine/ui/elements/Button.h"
#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/scenes/SceneLoader.h"
#include "game/core/views/View.h"
#include "game/core/views/ViewContainer.h"

DESCRIBE(UIButtonBase) {
    d.ignored("button"); // the one beside it
}
DESCRIBE(UIButtonLoadScene) { FIELDS(_sceneIndex) }
DESCRIBE(UIButtonReloadScene) {}
DESCRIBE(UIButtonOpenPopup) { NEEDED(_popup) }
DESCRIBE(UIButtonOpenView) { NEEDED(_view) }
DESCRIBE(UIButtonOpenURL) { NEEDED(_strURL) }
DESCRIBE(UIButtonSpawnObject) { FIELDS(_template) }

Ref<Button> UIButtonBase::button() const {
    // Looked up once and then kept; as long as none is found, each call looks again.
    if (!_button) _button = object().getBelow<Button>();
    return _button;
}
void UIButtonBase::onCreate() {
    // The call to button() also fills _button, which is used directly below.
    if (button())
        _button->_onClick.add(this, &UIButtonBase::Button_OnClick);
    else
        logError(label() + " has no button");
}

// Changes at once, while Reload goes behind the cover where there is one.
void UIButtonLoadScene::Button_OnClick() { SceneLoaderHelper::Load(_sceneIndex); }
void UIButtonReloadScene::Button_OnClick() { SceneLoaderHelper::Reload(); }

// Some buttons lie over popups. No second one comes over one that has just begun to open.
void UIButtonOpenPopup::Button_OnClick() {
    if (const Ref<Popup> top = PopupManager::Top(); !top || !top->isOpening()) SpawnPopup();
}
Ref<Popup> UIButtonOpenPopup::SpawnPopup() {
    Ref<Popup> popup = PopupManager::Create(_popup);
    eventSpawnPopup(popup);
    HandleSpawnPopup(popup);
    return popup;
}

Task<> UIButtonOpenView::OpenView() {
    // Event and hook wait for the push to end, and both must allow for no view.
    Ref<UI::View> view = co_await ViewHelper::PushAsync(_view);
    eventViewOpened(view);
    OnViewOpened(view);
}

void UIButtonOpenURL::Button_OnClick() { Application::openAddress(_strURL); }
void UIButtonSpawnObject::Button_OnClick() {
    if (_template) ExtensionsSceneObject::Create(_template);
}
