/*
 * Plays single knocks and patterns on the phone's vibrator, which is looked up at the first use
 * and then kept. The named types are turned into durations and strengths and passed to the two
 * general Vibrate methods. Those adapt to the phone: older systems get only the times, newer ones
 * the strengths as well. CFramework::Vibration merely forwards to this.
 */
#include "game/core/app/Vibration.h"

#include "engine/services/Services.h"

std::function<std::unique_ptr<VibratorService>()> VibrationAndroid::findService;

namespace {
std::unique_ptr<VibratorService> vibrator;
bool isInitialized = false;

constexpr int lastPlainLevel = 25; // newer systems know how strong a vibration is
// Milliseconds.
constexpr int64_t light = 20, medium = 40, heavy = 80;
constexpr int lightAmplitude = 40, mediumAmplitude = 120, heavyAmplitude = 255;
} // namespace

void VibrationAndroid::Init() {
    // Without a finder nothing is marked as done, so a later call can still succeed. Once there is
    // one, it is asked a single time, even if it finds nothing.
    if (!findService || std::exchange(isInitialized, true)) return;
    vibrator = findService();
}
bool VibrationAndroid::HasVibrator() { return vibrator && vibrator->hasVibrator(); }
bool VibrationAndroid::HasAmplitudeControl() {
    // The level is asked first, so the phone's amplitude control is queried only from level 26 on.
    return HasVibrator() && vibrator->apiLevel() > lastPlainLevel && vibrator->hasAmplitudeControl();
}
void VibrationAndroid::Cancel() {
    if (HasVibrator()) vibrator->cancel();
}

void VibrationAndroid::Vibrate(VibrationType type) {
    switch (type) {
    // Goes through the shared haptics service and needs neither Init nor a vibrator found here.
    case VibrationType::Default: return services().haptics.vibrate();
    case VibrationType::ImpactLight: return Vibrate(light, lightAmplitude);
    case VibrationType::ImpactMedium: return Vibrate(medium, mediumAmplitude);
    case VibrationType::ImpactHeavy: return Vibrate(heavy, heavyAmplitude);
    // Times are off and on in turn, and the leading 0 means no wait: 20 on, 20 off, 80 on, 120
    // milliseconds in all.
    case VibrationType::Success: return Vibrate({0, light, light, heavy}, {0, lightAmplitude, 0, heavyAmplitude});
    case VibrationType::Warning: return Vibrate({0, heavy, light, medium}, {0, heavyAmplitude, 0, mediumAmplitude});
    case VibrationType::Failure:
        // Four knocks, of 40, 40, 80 and 20 milliseconds, with pauses of 20 between them.
        return Vibrate({0, medium, light, medium, light, heavy, light, light},
                       {0, mediumAmplitude, 0, mediumAmplitude, 0, heavyAmplitude, 0, lightAmplitude});
    }
}

void VibrationAndroid::Vibrate(int64_t milliseconds, int amplitude, bool cancel) {
    Init();
    if (!HasVibrator()) return;
    if (cancel) Cancel();
    // These systems take no strength, so the amplitude is dropped here.
    if (vibrator->apiLevel() <= lastPlainLevel) return vibrator->vibrate(milliseconds);
    // Full strength is also the fallback where the phone cannot vary it, whatever the caller asked
    // for.
    if (amplitude < 0 || !HasAmplitudeControl())
        amplitude = 255;
    else if (amplitude == 0)
        amplitude = std::clamp(vibrator->defaultAmplitude(), 1, 255);
    // Only the upper end still needs a limit, so 300 becomes 255; negative values and 0 were
    // replaced above.
    vibrator->oneShot(milliseconds, std::min(amplitude, 255));
}

void VibrationAndroid::Vibrate(const std::vector<int64_t>& pattern, std::vector<int> amplitudes, int repeat,
                               bool cancel) {
    Init();
    if (!HasVibrator()) return;
    // Each time needs its own strength. A list of another length is dropped as a whole, and the
    // pattern then plays without strengths.
    if (!HasAmplitudeControl() || amplitudes.size() != pattern.size()) amplitudes.clear();
    for (int& amplitude : amplitudes) amplitude = std::clamp(amplitude, 1, 255);
    if (cancel) Cancel();
    if (vibrator->apiLevel() <= lastPlainLevel) return vibrator->vibrate(pattern, repeat);
    vibrator->waveform(pattern, amplitudes, repeat);
}

bool CFramework::Vibration::Enabled = true;
void CFramework::Vibration::Init() { VibrationAndroid::Init(); }
void CFramework::Vibration::Vibrate(VibrationType type) { VibrationAndroid::Vibrate(type); }
bool CFramework::Vibration::HasVibrator() { return VibrationAndroid::HasVibrator(); }
