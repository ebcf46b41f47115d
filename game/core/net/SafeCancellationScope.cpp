/*
 * Runs one cancellable task at a time: Run cancels the source of the task before, makes a new one
 * and starts ExecuteSafe, which logs exceptions and clears the source at the end.
 */
#include "game/core/net/SafeCancellationScope.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

bool SafeCancellationScope::ShouldRun(float minInterval) const {
    return !IsRunning() && gameClock.time - _lastRunTime >= minInterval;
}

void SafeCancellationScope::Run(std::function<Task<>(CancelToken)> taskFunc) {
    CancelAndDispose();
    _cts.emplace();
    _lastRunTime = gameClock.time;
    _runningTask = ExecuteSafe(std::move(taskFunc), _cts->token()).handle();
}

Task<> SafeCancellationScope::ExecuteSafe(std::function<Task<>(CancelToken)> taskFunc, CancelToken token) {
    try {
        co_await taskFunc(token);
    } catch (const std::exception& e) {
        logWarning(format("[SafeCancellationScope] ExecuteSafe Exception: {}", e.what()));
    }
    // A later Run may have put its own source in place by now. Without the comparison, a task that
    // ends late would cancel its successor.
    if (Token() == token) CancelAndDispose();
}

void SafeCancellationScope::CancelAndDispose() {
    if (auto source = std::exchange(_cts, std::nullopt)) source->cancel();
}
