/*
 * Gives the selection its towers and keeps the open one where other code can close it without
 * knowing the popup. Closing it leads to an ad break.
 */
#include "game/tower/worlds/MRV_World_Selection.h"

#include "game/hub/ads/AdsHelper.h"
#include "game/tower/worlds/MRV_World_Config.h"

DESCRIBE(MRV_World_Selection) {}
DESCRIBE(MRV_World_Selection_Item) {}
DESCRIBE(MRV_Teleport) {}

void MRV_World_Selection::onCreate() {
    WorldSelection::onCreate();
    MRV_Static::WorldSelection = this;
}
void MRV_World_Selection::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Morvane_UI_Popup_WorldSelection_Close);
}
std::vector<Ref<WorldConfig>> MRV_World_Selection::Worlds() const {
    // Built from iterators because the factory's list holds references to the derived config, and
    // a vector of those doesn't convert as a whole.
    return {Factory_MRV_World::Configs().begin(), Factory_MRV_World::Configs().end()};
}

void MRV_Static::CloseWorldSelection(std::function<void()> onClosed) {
    if (WorldSelection) WorldSelection->Close(std::move(onClosed));
}

Ref<Template> MRV_Teleport::ShopPopup() const { return Factory_MRV_World::SelectionPopup(); }
