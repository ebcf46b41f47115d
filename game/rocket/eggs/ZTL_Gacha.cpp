#include "game/rocket/eggs/ZTL_Gacha.h"

#include "game/hub/ads/AdsHelper.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_Egg_Config) {
    d.field<int>("Space", &Self::World);
    d.field<CompactNumber>("CostPerRoll", &Self::Cost);
    d.field<std::vector<GachaRate>>("Rarities", &Self::Rates);
}
DESCRIBE(Factory_ZTL_Gacha) {}
DESCRIBE(ZTL_Gacha_Popup) {}
DESCRIBE(ZTL_Gacha_Manager) {}

ZTL_Gacha_Static& ZTL_Gacha_Static::Instance() {
    static ZTL_Gacha_Static& only = *new ZTL_Gacha_Static;
    return only;
}
bool ZTL_Gacha_Static::HasRoom() const { return Game::Data_ZTL_Inventory::instance().IsPetSlotAvailable(); }
CValue<bool>& ZTL_Gacha_Static::IsFastMode() { return Game::Data_ZTL::IsFastMode(); }
PetCatalogue& ZTL_Gacha_Static::Catalogue() const { return Factory_ZTL_Pet::instance(); }

Ref<EggStall> ZTL_Gacha_Static::LowestEgg() const {
    for (auto& [cost, stand] : Stands())
        if (stand && stand->object().active()) return stand;
    return nullptr;
}
void ZTL_Gacha_Static::TellShown(const Ref<PetKind>& pet) {
    EggPetHatchery::TellShown(pet);
    StaticBus<Event_ZTL_Gacha_Hatched>::Post();
}

bool ZTL_Gacha_Manager::IsPlayerReady() const {
    const Ref<ZTL_Character> player = ZTL_Static::Player ? ZTL_Static::Player->Character() : nullptr;
    return player && !player->IsFlightInProgress() && player->IsStableOnGround();
}

void ZTL_Gacha_Popup::onCreate() {
    HatchPopup::onCreate();
    ZTL_Static::GachaPopup = this;
    StaticBus<Event_ZTL_Gacha_Popup_Opened>::Post();
}
void ZTL_Gacha_Popup::OnClosed() {
    HatchPopup::OnClosed();
    StaticBus<Event_ZTL_Gacha_Popup_Closed>::Post();
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Zantrel_UI_Popup_HatchEggs_Close);
}
