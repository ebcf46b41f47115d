#include "game/rocket/eggs/ZTL_Gacha.h"

#include "engine/base/StaticBus.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/ZTL_Static.h"

using Game::Data_ZTL_Pet;

DESCRIBE(ZTL_Egg_Config) {
    d.field<int>("Space", &Self::World);
    d.field<std::string>("CostPerRoll", &Self::Cost);
    d.field<std::vector<HatchRate>>("Rarities", &Self::Rates);
}
DESCRIBE(ZTL_Gacha_Popup) {}
DESCRIBE(ZTL_Gacha_Manager) {}

ZTL_Gacha_Static& ZTL_Gacha_Static::Instance() {
    static ZTL_Gacha_Static& only = *new ZTL_Gacha_Static;
    return only;
}
bool ZTL_Gacha_Static::HasRoom() const { return Game::Data_ZTL_Inventory::instance().IsPetSlotAvailable(); }
CValue<bool>& ZTL_Gacha_Static::IsFast() { return Game::Data_ZTL::IsFastMode(); }
PetCatalogue& ZTL_Gacha_Static::Catalogue() const { return Factory_ZTL_Pet::instance(); }

void ZTL_Gacha_Popup::onCreate() {
    HatchPopup::onCreate();
    ZTL_Static::GachaPopup = this;
    StaticBus<Event_ZTL_Gacha_Popup_Opened>::Post();
}
void ZTL_Gacha_Popup::OnClosed() {
    HatchPopup::OnClosed();
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Zantrel_UI_Popup_HatchEggs_Close);
}
