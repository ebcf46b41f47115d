// Every place in the game that shows an ad. The log server, and the list of blocked places from afar, use the names.
#pragma once
#include "engine/describe/Describe.h"

// clang-format off
ENUM(AdsPlacement,
     // the tower, and what all minigames have
     Unset,
     UI_Gameplay_PopupSettings_Close,
     Morvane_UI_Gameplay_ButtonAutoClimb_Reward = 11,
     Morvane_UI_Gameplay_Morvane_ButtonDoubleCoin_Reward,
     Morvane_UI_Gameplay_ButtonTired_Reward,

     // stands of the tower
     Morvane_Map_ShopStand_PetSpecial_Unlock = 101,
     Morvane_Map_ShopStand_WingSpecial_Unlock,
     Morvane_Map_ShopStand_SkinSpecial_Unlock,

     // popups of the tower
     Morvane_UI_Popup_DailyGift_SkippAll = 201,
     Morvane_UI_Popup_LuckyWheel_Close,
     Morvane_UI_Popup_LuckyWheel_ButtonReward,
     Morvane_UI_Popup_HatchEggs_ButtonAutoHatch,
     Morvane_UI_Popup_ShopWing_Close,
     Morvane_UI_Popup_HatchEggs_Close,
     Morvane_UI_Popup_Inventory_Close,
     Morvane_UI_Popup_WorldSelection_Close,
     Morvane_UI_popup_MoreCurrency_Close,
     Morvane_UI_Home_WorldSelection_UnlockByReward = 212,

     // rockets
     Zantrel_UI_Popup_HatchEggs_ButtonAutoHatch = 1001,
     Zantrel_UI_Popup_HatchEggs_Close,
     Zantrel_UI_Popup_ShopWing_Close,
     Zantrel_UI_Popup_WorldSelection_Close,
     Zantrel_UI_Popup_Inventory_Close,
     Zantrel_RocketVIPZone_ButtonUnlock,
     Zantrel_RocketVIPZone_ButtonRefuse,
     Zantrel_Map_ShopStand_PetSpecial_Unlock,
     Zantrel_Popup_DoubleCoin_Close,
     Zantrel_Popup_DoubleCoin_Reward,
     Zantrel_Popup_GetANewPet_Reward,
     Zantrel_Popup_GetANewPet_Refuse,
     Zantrel_Popup_GetANewPet_Confirm,
     Zantrel_Popup_DoubleRocket_Close,
     Zantrel_Popup_DoubleRocket_Reward,
     Zantrel_Gameplay_Auto_CollectRocket,
     Zantrel_UI_Popup_DailyGift_SkippAll,
     Zantrel_UI_Popup_ShopCharacter_Close,
     Zantrel_UI_Popup_ShopCharacter_Unlock,

     // digging
     DigMode_UI_Popup_PetGacha_ButtonAutoRoll = 2001,
     DigMode_UI_Popup_PetGacha_Close,
     DigMode_UI_Popup_ShopPickaxe_Open,
     DigMode_UI_Popup_ShopPickaxe_Close,
     DigMode_UI_Popup_ShopCharacterSkin_Open,
     DigMode_UI_Popup_ShopCharacterSkin_Close,
     DigMode_UI_Popup_DailyGift_Open,
     DigMode_UI_Popup_DailyGift_Close,
     DigMode_UI_Popup_DailyReward_Open,
     DigMode_UI_Popup_DailyReward_Close,
     DigMode_UI_Popup_LuckyWheel_Open,
     DigMode_UI_Popup_LuckyWheel_Close,
     DigMode_UI_Popup_InventoryPet_Open,
     DigMode_UI_Popup_InventoryPet_Close,
     DigMode_UI_Popup_UnlockSkin,
     DigMode_UI_Button_ReturnToSurface = 2050,
     DigMode_UI_Button_AutoDig,
     DigMode_UI_Popup_ConfirmPet_Confirm,
     DigMode_UI_Popup_ConfirmPet_Refuse,
     DigMode_Gameplay_BreakTime,

     // bombs
     BombMode_UI_Button_AutoBomb = 3001,
     BombMode_UI_Popup_ShopBomb_Open,
     BombMode_UI_Popup_ShopBomb_Close,

     // the yard
     UI_Home_UnlockWorld = 10000)
// clang-format on
