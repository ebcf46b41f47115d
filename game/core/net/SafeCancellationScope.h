// One task at a time: a new one puts an end to the one before it. What a task throws is only logged.
#pragma once
#include "engine/task/Task.h"

class SafeCancellationScope {
public:
    ~SafeCancellationScope() { CancelAndDispose(); }

    // Nothing runs, and the last start is this many seconds of game time ago.
    bool ShouldRun(float minInterval) const;
    void Run(std::function<Task<>(CancelToken)> taskFunc);
    bool IsRunning() const { return _runningTask.running(); }
    CancelToken Token() const { return _cts ? _cts->token() : CancelToken(); } // of the present task
    void CancelAndDispose();

private:
    Task<> ExecuteSafe(std::function<Task<>(CancelToken)> taskFunc, CancelToken token);

    std::optional<CancelSource> _cts;
    TaskHandle _runningTask;
    double _lastRunTime = 0;
};
