// The phone's own vibrator, with patterns. Short knocks of the game go through services().haptics instead.
// Given, and not called by the game yet
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "engine/describe/Describe.h"

ENUM(VibrationType, Default, ImpactLight, ImpactMedium, ImpactHeavy, Success, Failure, Warning)

// What the system of an Android phone offers. Times are milliseconds, a pattern is off and on in turn.
class VibratorService {
public:
    virtual ~VibratorService() = default;
    virtual int apiLevel() const = 0;
    virtual int defaultAmplitude() const = 0;
    virtual bool hasVibrator() const = 0;
    virtual bool hasAmplitudeControl() const = 0;
    virtual void cancel() = 0;
    virtual void vibrate(int64_t milliseconds) = 0; // the only ones up to level 25
    virtual void vibrate(const std::vector<int64_t>& pattern, int repeat) = 0;
    virtual void oneShot(int64_t milliseconds, int amplitude) = 0;
    // Amplitudes may be empty.
    virtual void waveform(const std::vector<int64_t>& pattern, const std::vector<int>& amplitudes, int repeat) = 0;
};

// Nothing happens on other systems, or without a vibrator.
namespace VibrationAndroid {
// How the service is found, once, at the first use; the phone's build sets it.
extern std::function<std::unique_ptr<VibratorService>()> findService;

void Init();
void Vibrate(VibrationType type);
void Vibrate(int64_t milliseconds, int amplitude = -1, bool cancel = false); // 1 to 255; 0 is the phone's usual, -1 all
// `repeat` is the entry from which it goes on for ever, or -1.
void Vibrate(const std::vector<int64_t>& pattern, std::vector<int> amplitudes = {}, int repeat = -1,
             bool cancel = false);
bool HasVibrator();
bool HasAmplitudeControl();
void Cancel();
} // namespace VibrationAndroid

namespace CFramework::Vibration {
extern bool Enabled; // for those who ask before they vibrate
void Init();
void Vibrate(VibrationType type);
bool HasVibrator();
} // namespace CFramework::Vibration
