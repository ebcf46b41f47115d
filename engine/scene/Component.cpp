#include "engine/scene/Component.h"

#include "engine/base/Clock.h"
#include "engine/scene/Lifecycle.h"

DESCRIBE(Component) {
    FIELDS(_enabled)
    OPERATIONS(setEnabled, running)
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
    double due = gameClock.time + delay;
    co_await seconds(delay);
    call();
    while (interval > 0) {
        due += interval; // not from now, or each call would come a little later
        co_await seconds(due - gameClock.time);
        call();
    }
}
