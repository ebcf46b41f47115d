// Asks whether the player wants a skin to fly in.
#pragma once
#include "game/market/goods/OfferDialog.h"
#include "game/rocket/outfit/RocketSkins.h"

struct Confirm_CharacterSkin_Info : OfferInfo {
    Ref<ZTL_CharacterConfig> SkinConfig;
};
class ZTL_Character_Skin_Confirm : public OfferDialog {
    COMPONENT(ZTL_Character_Skin_Confirm, OfferDialog)
public:
    void Construct(const Confirm_CharacterSkin_Info& info) { OfferDialog::Construct(info, info.SkinConfig->Shown()); }
};
