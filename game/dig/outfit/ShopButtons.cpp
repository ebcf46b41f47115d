/*
 * Opens the pickaxe or the skin shop at a click. The pickaxe button creates a popup from its own
 * template, while the skin button leaves that to the skin factory.
 */
#include "game/dig/outfit/ShopButtons.h"

#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/outfit/DigSkins.h"

namespace DiggerMode::Pickaxe::UI {
DESCRIBE(PickaxeShopButton) {
    FIELDS(pickaxeShopPrototype, shopParent)
    OPERATIONS(OpenShop)
    d.ignored("shopPopupID"); // popups have none
}
void PickaxeShopButton::OpenShop() {
    if (!pickaxeShopPrototype) return logError("[PickaxeShopButton] The shop's template is not assigned!");
    // The popup manager's root stands in when no parent is given.
    PopupManager::Create(pickaxeShopPrototype, shopParent ? shopParent : PopupManager::root());
}
} // namespace DiggerMode::Pickaxe::UI

namespace DiggerMode::CharacterSkin::UI {
DESCRIBE(DigMode_CharacterSkin_ShopButton) {
    FIELDS(shopParent)
    OPERATIONS(OpenShop)
    d.ignored("showAdsOnOpen"); // the shop decides that
}
void DigMode_CharacterSkin_ShopButton::OpenShop() {
    const Ref<Popup> shop = Factory_DigMode_CharacterSkin::CreateShop();
    if (!shop) return logError("[DigMode_CharacterSkin_ShopButton] Failed to create shop popup!");
    // The factory takes no parent, so the finished popup is moved; without shopParent it stays
    // where it was created.
    if (shopParent) shop->object().setParent(shopParent, false);
}
} // namespace DiggerMode::CharacterSkin::UI
