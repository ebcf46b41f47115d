// Runs tasks for code that has no component of its own.
// Given, and not called by the game yet
#pragma once
#include "game/core/components/SingletonComponent.h"

class RoutineGlobal : public SingletonComponent<RoutineGlobal> {
    COMPONENT(RoutineGlobal, SingletonComponent<RoutineGlobal>)
public:
    // StartInstruction(seconds(2), action), (endOfFrame(), action), (until(condition), action) ...
    template<class Wait> void StartInstruction(Wait wait, std::function<void()> action) {
        routine(waitThenCall(std::move(wait), std::move(action)));
    }
    // Tells when the task has ended; once stopped, the task goes on but nobody is told.
    TaskHandle StartRoutineAction(Task<> task, std::function<void()> onComplete = {}) {
        return routine(waitThenCall(std::move(task), std::move(onComplete)));
    }
    void StopRoutineAction(TaskHandle handle) { handle.stop(); }

private:
    template<class Wait> Task<> waitThenCall(Wait wait, std::function<void()> action) {
        co_await std::move(wait);
        if (action) action();
    }
};
