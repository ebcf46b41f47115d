// What the player sees of eggs and of new pets.
#pragma once
#include "game/market/eggs/HatchCamera.h"
#include "game/market/eggs/HatchPopup.h"
#include "game/market/eggs/HatchStage.h"
#include "game/market/goods/OpenWindow.h"
#include "game/tower/eggs/MRV_Gacha_Static.h"
#include "game/tower/pets/MRV_PetContainer.h"
#include "game/tower/pets/UIPopupConfirm_Pet.h"

class MRV_Gacha_Popup : public HatchPopup {
    COMPONENT(MRV_Gacha_Popup, HatchPopup)
    Hatchery& Eggs() const override { return MRV_Gacha_Static::Instance(); }
    void onCreate() override;
    void OnClosed() override;
};

class MRV_Gacha_Manager : public HatchStage {
    COMPONENT(MRV_Gacha_Manager, HatchStage)
public:
    // Given, and not called by the game yet
    Ref<MRV_Pet> SummonedPet() const { return SummonedAs<MRV_Pet>(); }

private:
    Hatchery& Eggs() const override { return MRV_Gacha_Static::Instance(); }
    bool IsPlayerReady() const override; // he stands on the ground
    float JumpDuration() const override; // shorter for one that was won elsewhere
};

namespace MRV_Static {
inline Ref<MRV_Gacha_Popup> GachaPopup() { return openWindow<MRV_Gacha_Popup>(); }
inline void CloseGacha() { closeWindow<MRV_Gacha_Popup>(); }
inline Ref<UIPopupConfirm_Pet> PopupConfirmPet() { return openWindow<UIPopupConfirm_Pet>(); }
inline void ClosePopupConfirmPet() { closeWindow<UIPopupConfirm_Pet>(); }
} // namespace MRV_Static

using MRV_Gacha_Item = HatchRow;
using MRV_Gacha_Toggle_Fast = HatchToggle;
using MRV_Gacha_Info = HatchCard;
using MRV_Gacha_Camera = HatchCamera;
