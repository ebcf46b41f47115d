/*
 * Ties the stored names of skins and their factory to fields, and carries out buying and wearing a
 * skin. Each ends with a message on the StaticBus, posted after the base class has done its part,
 * so listeners find the change made.
 */
#include "game/rocket/spaces/Factory_ZTL_Character.h"

#include "game/hub/ads/AdsHelper.h"

DESCRIBE(ZTL_CharacterConfig) {
    FIELDS(Avatar)
    d.field<std::string>("SkinName", &Self::Name);
    d.field<AssetRef>("ModelReference", &Self::AssetReference);
}
DESCRIBE(Character_TakeOff_Config) {
    FIELDS(TimePerSpace, TimeLastSpaceMin, TimeLastSpaceMax, TimeLastSpaceMaxNormalizedTime, TimeLastSpaceForMinSpace)
}
DESCRIBE(SkinShine) { FIELDS(hue, hueShift, light) }
DESCRIBE(Factory_ZTL_Character) {
    FIELDS(_stableMoveSpeed, _stableFastRunSpeed, _stableRunTransitionDuration, _landingHoldDuration, _superModeSpeed,
           _superModeRadiusPercent, _takeOffConfig, _materialSuperMode)
    FIELDS(_sfxRunway, _sfxFlyForce, _sfxFalling, _sfxLanding, _sfxCollectRocket)
}

GoodsList& ZTL_CharacterConfig::List() const { return Asset::only<Factory_ZTL_Character>(); }
void ZTL_CharacterConfig::Buy() {
    AdsHelper::Thank();
    Good::Buy();
    StaticBus<Event_ZTL_Character_Skin_Shop_Refresh>::Post();
}
void ZTL_CharacterConfig::Equip() {
    // Comes before wearing, so that a skin put on without a purchase is owned as well.
    Data().Unlock();
    Good::Equip();
    StaticBus<Event_ZTL_Character_Skin_Update>::Post({this});
}

namespace Game {
DESCRIBE(Data_ZTL_Character) {}
} // namespace Game
