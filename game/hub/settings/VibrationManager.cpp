/*
 * Hands each kind of knock to the haptics service.
 */
#include "game/hub/settings/VibrationManager.h"

#include "engine/services/Services.h"

namespace VibrationManager {
void Selection() { services().haptics.play(Haptic::Selection); }
void Success() { services().haptics.play(Haptic::Success); }
void Warning() { services().haptics.play(Haptic::Warning); }
void Failure() { services().haptics.play(Haptic::Failure); }
void LightImpact() { services().haptics.play(Haptic::LightImpact); }
void MediumImpact() { services().haptics.play(Haptic::MediumImpact); }
void HeavyImpact() { services().haptics.play(Haptic::HeavyImpact); }
void Vibrate(Haptic type) {
    // Goes by the order of the values in Haptic: a kind that lies outside the range from Selection
    // to HeavyImpact is dropped, even if the service knew it.
    if (type >= Haptic::Selection && type <= Haptic::HeavyImpact) services().haptics.play(type);
}
} // namespace VibrationManager
