/*
 * Turns each kind of knock into a vibration of its own length, and logs and counts it.
 */
#include "engine/services/Haptics.h"

#include "engine/base/Device.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

void Haptics::play(Haptic haptic) {
    auto kind = size_t(haptic);
    // The kind indexes three tables of seven; knocks that are switched off aren't counted.
    if (!enabled || kind >= played.size()) return;
    static const char* names[] = {"selection", "success", "warning", "failure", "light", "medium", "heavy"};
    logInfo(format("haptics: {}", names[kind]));
    static const int milliseconds[] = {10, 30, 40, 60, 10, 20, 35};
    Device::vibrate(milliseconds[kind]);
    played[kind]++;
}

void Haptics::vibrate() {
    logInfo("haptics: buzz");
    Device::vibrate(400);
}
