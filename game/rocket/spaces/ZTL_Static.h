// What the parts of a visit to the spaces know of each other.
#pragma once
#include <functional>

#include "engine/base/CValue.h"

class PopupPart;
class ZTL_Player;
class ZTL_Space;
class ZTL_SpaceConfig;

namespace ZTL_Static {
inline float TimeStartEnter = 0; // seconds of the game, when this visit began
inline Ref<ZTL_Player> Player;

// ---- spaces ----
inline Ref<ZTL_SpaceConfig> Space;         // where the player is
inline std::vector<Ref<ZTL_Space>> Spaces; // those whose ground is there, from bottom to top
Ref<ZTL_Space> GetSpace(int ID);           // the nearest one there is
Ref<ZTL_Space> GetSpaceStart();            // where everybody starts; none before it is there
Ref<ZTL_Space> GetSpaceNext();             // above it, or else the last one

// ---- the player's flight ----
inline CValue<double> BoostFactor{0};           // rockets that his pets add to each one he collects
inline CValue<double> MaxLogicHeightReached{0}; // in this flight; it is what the landing pays
inline CValue<float> SpaceProgress{0};          // of the space that he is in, 0 to 1

// ---- his fingers ----
inline CValue<bool> IsJoystickControlling{false};
inline std::function<bool(vec2, vec2)> IsCameraPinchable; // whether two fingers at these places of the screen may zoom
inline bool IsPinchable = false;                          // two of them do

// ---- windows that are open ----
inline Ref<PopupPart> GachaPopup, CharacterSkinShop, PopupConfirmPet, PopupCharacterSkinConfirm, SpaceSelection,
    PopupConfirmVIPArea;
void CloseGacha();
void CloseSkinShop();
void ClosePopupConfirmPet();
void ClosePopupConfirmCharacterSkin();
void CloseSpaceSelection(std::function<void()> onClosed = {}); // called only if it was open
void CloseRocketVIPArea(std::function<void()> onClosed = {});

void Clean();   // forgets who and what is there, and closes all windows but that of the VIP field
void Release(); // at the end of a visit
} // namespace ZTL_Static
