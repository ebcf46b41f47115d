/*
 * Ties the common hatching of eggs to the rocket spaces. ZTL_Gacha_Static answers from this game's
 * data whether there is room, which pets exist and whether hatching is fast. The manager fits
 * effects to the size of the world and waits until the player stands. The popup makes itself known
 * in ZTL_Static and posts its opening and closing, to which others such as NewEgg respond.
 */
#include "game/rocket/eggs/ZTL_Gacha.h"

#include "game/hub/ads/AdsHelper.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"
#include "game/rocket/spaces/ZTL_Static.h"

ALIASES(ZTL_Gacha_Item, ZTL_Gacha_Toggle_Fast, ZTL_Gacha_Information, ZTL_Gacha_Camera)
DESCRIBE(ZTL_Egg_Config) { d.also("Space", "Map"); }
DESCRIBE(Factory_ZTL_Gacha) {}
DESCRIBE(ZTL_Gacha_Popup) {}
DESCRIBE(ZTL_Gacha_Manager) { OPERATIONS(HandleLayerCull, HandleLayerRestore, PopupPetInfo_OnClosed) }

ZTL_Gacha_Manager::ZTL_Gacha_Manager() {
    _petScale = 1.25f;
    _petSpawnOffset = {0, 0, 0};
    _petJumpDuration = 0.5f;
    _vfxOffset = {0, 0.5f, 0};
}

ZTL_Gacha_Static& ZTL_Gacha_Static::Instance() {
    // Made at the first call and never destroyed, so it can still be used while other statics are
    // torn down at exit.
    static ZTL_Gacha_Static& only = *new ZTL_Gacha_Static;
    return only;
}
bool ZTL_Gacha_Static::HasRoom() const { return Game::Data_ZTL_Inventory::instance().IsPetSlotAvailable(); }
CValue<bool>& ZTL_Gacha_Static::IsFastMode() { return Game::Data_ZTL::IsFastMode(); }
PetCatalogue& ZTL_Gacha_Static::Catalogue() const { return Factory_ZTL_Pet::instance(); }

Ref<EggStall> ZTL_Gacha_Static::LowestEgg() const {
    // The first active stand wins, so Stands has to run from the lowest cost upwards.
    for (auto& [cost, stand] : Stands())
        if (stand && stand->object().active()) return stand;
    return nullptr;
}
void ZTL_Gacha_Static::TellShown(const Ref<PetKind>& pet) {
    EggPetHatchery::TellShown(pet);
    StaticBus<Event_ZTL_Gacha_Hatched>::Post();
}

// At a world scale of 2, an offset of 0.5 upwards becomes 1.
vec3 ZTL_Gacha_Manager::VfxOffsetScaled() const { return _vfxOffset * Factory_ZTL_Config::WorldScale(); }
vec3 ZTL_Gacha_Manager::VfxScaleScaled() const { return _vfxScale * Factory_ZTL_Config::WorldScale(); }
bool ZTL_Gacha_Manager::IsPlayerReady() const {
    // Without a player or his character the answer is no.
    const Ref<ZTL_Character> player = ZTL_Static::Player ? ZTL_Static::Player->Character() : nullptr;
    return player && !player->IsFlightInProgress() && player->IsStableOnGround();
}

void ZTL_Gacha_Popup::onCreate() {
    HatchPopup::onCreate();
    // Set before the event is posted, so that who hears of the opening finds the popup there.
    ZTL_Static::GachaPopup = this;
    StaticBus<Event_ZTL_Gacha_Popup_Opened>::Post();
}
void ZTL_Gacha_Popup::OnClosed() {
    HatchPopup::OnClosed();
    StaticBus<Event_ZTL_Gacha_Popup_Closed>::Post();
    // Comes last, after the listeners have been told of the closing.
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Zantrel_UI_Popup_HatchEggs_Close);
}
