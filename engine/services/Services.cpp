/*
 * Holds the one set of services, built at the first call of services(), and has their answers
 * delivered in each frame's input phase.
 */
#include "engine/services/Services.h"

#include "engine/base/Log.h"
#include "engine/scene/Frame.h"

Completion<bool> Connectivity::probe() {
    logInfo("connectivity: probe");
    Completion<bool> result;
    // The flag is read when the answer is due, not when asked.
    answers.after(0.1, [this, result] { result.complete(online); });
    return result;
}

void DebugPanel::start() {
    logInfo("debug panel: start");
    started = true;
}

void DebugPanel::pressKey() {
    if (!started || !allowed) return;
    visibilityChanged(true);
    visibilityChanged(false);
}

Services& services() {
    static Services all;
    return all;
}
static const Frame::Part part(Phase::Input, [] { services().answers.deliver(); });
