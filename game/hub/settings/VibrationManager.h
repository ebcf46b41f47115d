// Short knocks that the hand feels, unless the player has switched them off.
#pragma once
#include "engine/services/Haptics.h"

namespace VibrationManager {
void Selection();
void Success();
void Warning();
void Failure();
void LightImpact();
void MediumImpact();
void HeavyImpact();
void Vibrate(Haptic type); // other values are ignored
} // namespace VibrationManager
