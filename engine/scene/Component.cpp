#include "engine/scene/Component.h"

#include "engine/base/Clock.h"
#include "engine/scene/Lifecycle.h"

DESCRIBE(Component) {
    FIELDS(_enabled)
    OPERATIONS(setEnabled, running)
    // Lines in the log and drawings, for developers.
    d.ignored("debugMode", "debugLog", "enableDebug", "enableLogging", "showDebug", "showGizmos", "debug",
              "enableDebugLogs", "enableDebugVisualization", "logAnimationEvents", "verboseLogging");
}

Component::~Component() = default;

void Component::setEnabled(bool enabled) {
    if (_enabled == enabled) return;
    _enabled = enabled;
    if (owner) Lifecycle::setRunning(*this, enabled);
}

std::string Component::label() const {
    return (owner ? owner->path() : std::string("?")) + "." + std::string(type().shortName);
}

TaskHandle Component::callLater(float delay, float interval, std::function<void()> call) {
    Task<> task = calls(delay, interval, std::move(call));
    return task.handle();
}

Task<> Component::calls(float delay, float interval, std::function<void()> call) {
    // Counted from the last due time, or each call would come a little later. What doesn't fit into the frames is left
    // out: nothing piles up.
    for (double due = gameClock.time + delay;; due = std::max(due + interval, gameClock.time)) {
        co_await seconds(due - gameClock.time);
        try {
            call();
        } catch (...) {
            logException("[" + label() + "] a timed call");
        }
        if (interval <= 0) co_return;
    }
}
