// The skins that climbers wear, each with a little strength of its own.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/tower/outfit/ClimbGear.h"

namespace RiridAzaDuvu {

class DataCharacterSkin;
class UIPopupConfirm_CharacterSkin;
using CharacterSkin_Data = OwnedGood;

class MRV_CharacterSkin_Config : public ClimbGear {
    ASSET(MRV_CharacterSkin_Config, ClimbGear)
public:
    Sprite Avatar; // its face

    GoodsList& List() const override;
    std::string_view Refusal() const override;
    void Buy() override;
    void Equip() override;
    bool IsWorn() const override { return true; }

    // Given, and not called by the game yet
    std::string& SkinName = Name;
};

// ---- told over the StaticBus ----

struct Event_CharacterSkin_Updated { // somebody wears it
    Ref<MRV_CharacterSkin_Config> Config;
    Ref<TessarCharacter> Character; // none for the player
};
struct Event_CharacterSkin_Shop_ItemSelected {
    Ref<MRV_CharacterSkin_Config> Config;
};
struct Event_CharacterSkin_Shop_Refresh {}; // what is owned or worn has changed

} // namespace RiridAzaDuvu

class Factory_MRV_CharacterSkin
    : public GoodsFactory<Factory_MRV_CharacterSkin, RiridAzaDuvu::MRV_CharacterSkin_Config,
                          RiridAzaDuvu::DataCharacterSkin, RiridAzaDuvu::UIPopupConfirm_CharacterSkin> {
    ASSET(Factory_MRV_CharacterSkin, GoodsList)
};

namespace RiridAzaDuvu {
class DataCharacterSkin : public GoodsBlock<DataCharacterSkin, Factory_MRV_CharacterSkin> {
    RECORD_OF(DataCharacterSkin, OwnedGoods)
};
} // namespace RiridAzaDuvu
