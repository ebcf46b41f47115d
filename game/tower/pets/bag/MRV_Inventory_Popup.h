// The bag with all of the player's pets: a MRV_Inventory_Pet, and a MRV_Inventory_Pet_Preview for the chosen one. Its
// button tells when somebody new is in it.
#pragma once
#include "game/core/ui/UIButtons.h"
#include "game/market/goods/MarketPopup.h"

struct Event_MRV_Inventory_Opened {};

class MRV_Inventory_Popup : public MarketPopup {
    COMPONENT(MRV_Inventory_Popup, MarketPopup)
    void onCreate() override;
    void onFirstFrame() override;
    void OnClosed() override;
};

class MRV_Inventory_Notify : public UIButtonOpenPopup {
    COMPONENT(MRV_Inventory_Notify, UIButtonOpenPopup)
    void onCreate() override;

    Ref<SceneObject> _goNotify;
};
