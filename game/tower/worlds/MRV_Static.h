// What the towers' worlds and pets do for everybody who climbs, and news of the player's climbs for all who care.
#pragma once
#include "engine/base/CValue.h"
#include "engine/scene/Scenes.h"

class CapsuleMover;
class MRV_World_Selection;
class TessarCharacter;

namespace MRV_Static {
inline CValue<double> CoinFactor{1}; // of the player's pets; who climbs without any has 1
inline CValue<double> WingEnergy{1}; // of his wings; 0 without any
void LoadCoinFactor();               // when others go along
void LoadWingFactor();               // when he wears others
inline void Load() { LoadWingFactor(), LoadCoinFactor(); }
inline CValue<double> MapCoinMultiplier{1}, MapClimbSpeedMultiplier{1};

inline Ref<TessarCharacter> TessarPlayer; // who climbs for the player, while a tower is open
inline Ref<CapsuleMover> PlayerController;
void SetPlayer(Ref<TessarCharacter> player);
bool IsStableOnGround(); // the player

inline Ref<MRV_World_Selection> WorldSelection; // while it is open

inline Event<bool> EventGacha; // an egg begins to hatch, or no more will
inline Event<> OnClimbStarted;
inline Event<> OnGreatHeight;         // he climbs past one
inline Event<> OnGreatLanding;        // from so high up that the ground shakes
inline Event<float> OnHeightChanged;  // displayed metres, in every frame
inline Event<double> OnRewardChanged; // coins that his climb is worth so far
inline Event<float> OnJumpOffLadderInHeight;
inline Event<float, double> JumpOffFromLadder; // he landed after a climb: from what height, and for how many coins

// Given, and not called by the game yet
void SetLockPlayer(bool locked); // where he stands, hangs or falls
inline bool IsSplash() { return Scenes::active().index == 0; }
} // namespace MRV_Static
