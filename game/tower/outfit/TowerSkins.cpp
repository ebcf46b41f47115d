/*
 * Ties skins to the general goods: the base does the buying and equipping, and events then tell
 * shop and figures.
 */
#include "game/tower/outfit/TowerSkins.h"

#include "game/hub/shared/GameConstants.h"

DESCRIBE(Factory_MRV_CharacterSkin) {}

namespace RiridAzaDuvu {

DESCRIBE(MRV_CharacterSkin_Config) {
    FIELDS(Avatar)
    d.field<std::string>("SkinName", &Self::Name);
}
DESCRIBE(DataCharacterSkin) {}

GoodsList& MRV_CharacterSkin_Config::List() const { return Asset::only<Factory_MRV_CharacterSkin>(); }
std::string_view MRV_CharacterSkin_Config::Refusal() const {
    return CanUnlock() ? std::string_view() : GameConstants::MsgUnlockSkinBySortOrder;
}
void MRV_CharacterSkin_Config::Buy() {
    Good::Buy();
    // Posted after the base has bought, so that listeners read the new state.
    StaticBus<Event_CharacterSkin_Shop_Refresh>::Post();
}
void MRV_CharacterSkin_Config::Equip() {
    Good::Equip();
    // Only Config is filled in; the empty Character stands for the player.
    StaticBus<Event_CharacterSkin_Updated>::Post({this});
}

} // namespace RiridAzaDuvu
