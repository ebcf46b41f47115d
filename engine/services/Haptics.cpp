#include "engine/services/Haptics.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"

void Haptics::play(Haptic haptic) {
    auto kind = size_t(haptic);
    if (!enabled || kind >= played.size()) return;
    static const char* names[] = {"selection", "success", "warning", "failure", "light", "medium", "heavy"};
    logInfo(format("haptics: {}", names[kind]));
    played[kind]++;
}

void Haptics::vibrate() { logInfo("haptics: buzz"); }
