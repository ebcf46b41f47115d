/*
 * Runs handed-over work on one shared set of helpers: share() queues it under a lock and wakes
 * them, and each piece takes the oldest errand.
 */
#include "engine/base/Helper.h"

#include <deque>
#include <mutex>

namespace {
constexpr int sharedHands = 3; // leave the game some cores

struct Errands {
    std::mutex lock;
    std::deque<std::function<void()>> waiting;

    bool doNext() {
        std::function<void()> next;
        {
            std::lock_guard guard(lock);
            if (waiting.empty()) return false;
            next = std::move(waiting.front());
            waiting.pop_front();
        }
        next();
        return true;
    }
};
} // namespace

void Helper::share(std::function<void()> work) {
    // Made before the helper, so it is destroyed after it and outlives the pieces that use it.
    static Errands errands;
    static Helper helper([] { return errands.doNext(); }, sharedHands);
    {
        std::lock_guard guard(errands.lock);
        errands.waiting.push_back(std::move(work));
    }
    helper.wake();
}
