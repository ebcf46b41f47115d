// Numbers, layers and messages that several minigames use.
#pragma once
#include <string_view>

namespace GameConstants {
inline constexpr int SceneHome = 1;             // the yard, in the list of config/scenes
inline constexpr float ClimbHeightMax = 13'000; // metres that count as the whole way up the tower
inline constexpr std::string_view Empty;        // the id of no pickaxe, pet or reward
inline constexpr int InventorySlotMax = 60;     // pets in the rocket minigame's bag
inline constexpr std::string_view StateDeath = "Death";

// -1 when the project has no such layer.
int LayerPlayer();
int LayerPet();
int LayerSummon();
int LayerNPC();
int LayerBomb();

// Messages. `{0}` stands for a name or a number: format(MsgReceivePet, name).
inline constexpr std::string_view WatchRewardFailedMsg = "You didn’t finish watching the ad. No reward was granted.";
inline constexpr std::string_view WatchRewardSuccessMsg = "Thanks for watching! Enjoy your reward.";
inline constexpr std::string_view MsgNotEnoughMoney = "Not Enough Money!";
inline constexpr std::string_view MsgNotEnoughCup = "Not Enough Cup!";
inline constexpr std::string_view MsgNotEnoughHeight = "Not Enough Height!";
inline constexpr std::string_view ComeBackTomorrow = "Come back tomorrow to claim your next reward!";
inline constexpr std::string_view NotEnoughTime = "Reward not available yet. Keep playing!";
inline constexpr std::string_view MsgNoSlotToHatchPet = "Not enough slots to hatch a new pet!";
inline constexpr std::string_view MsgUnlockWingBySortOrder = "You need to unlock the wings in order!";
inline constexpr std::string_view MsgReceivePet = "You received a new pet: {0}!";
inline constexpr std::string_view MsgCannotDeleteLockedPet = "You cannot delete this pet because it is locked.";
inline constexpr std::string_view MsgUnlockSkinBySortOrder = "You need to unlock the character skins in order!";
inline constexpr std::string_view MsgReceivedSpinsByGem = "You received {0} spins for exchanging gems!";
inline constexpr std::string_view MsgCraftSuccessfully = "Succesfully crate a big Pet!";
inline constexpr std::string_view MsgAnnoucementPetCoinFactor = "This pet increases the money you earn while climbing.";
inline constexpr std::string_view MsgAnnoucementEquipMax = "Equip up to 3 pets";
inline constexpr std::string_view MsgTutorialAutoHatch = "Click once to auto-hatch. Stops if not enough money";
inline constexpr std::string_view MsgTutorialFastHatchActive = "Click to skip hatch animation";
inline constexpr std::string_view MsgTutorialFastHatchDeactive = "Click again to enable hatching animation";
inline constexpr std::string_view MsgYourBagFull = "Your bag is full";
inline constexpr std::string_view MsgHoldMultiSelectPet = "Hold to multi-select pets";
} // namespace GameConstants
