/*
 * Takes actions from other threads and runs them in the order they came, one for each EventUpdate
 * of AppCallback.
 */
#include "game/core/runtime/MainThreadDispatcher.h"

#include <deque>
#include <mutex>

#include "engine/scene/Application.h"
#include "game/core/components/AppCallback.h"

static std::mutex lock;
static std::deque<std::function<void()>>& waiting() {
    // Never deleted, so that a thread still enqueuing while the program ends finds the queue
    // there.
    static auto& actions = *new std::deque<std::function<void()>>;
    return actions;
}

static void runNext() {
    std::function<void()> next;
    {
        std::lock_guard guard(lock);
        if (waiting().empty()) return;
        next = std::move(waiting().front());
        waiting().pop_front();
    }
    // Runs after the lock is released; an action that enqueues another would otherwise lock the
    // same mutex twice.
    if (next) next();
}

void MainThreadDispatcher::LazyInit() {
    static Ref<AppCallback> heard;
    if (heard) return;
    heard = AppCallback::Instance();
    if (heard) heard->EventUpdate.add(runNext);
}

void MainThreadDispatcher::Enqueue(std::function<void()> action) {
    {
        std::lock_guard guard(lock);
        waiting().push_back(std::move(action));
    }
    Application::post(LazyInit);
}
