/*
 * Runs a helper's piece on threads of its own. Each thread repeats it until it returns false, then
 * sleeps until wake() raises the count of calls. The piece runs without the lock, on several
 * threads at once if there are several. The destructor sets the stop flag, wakes them all and
 * joins them.
 */
#include "engine/base/Helper.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

struct Helper::Hands {
    std::function<bool()> piece;
    std::mutex mutex;
    std::condition_variable called;
    uint64_t calls = 0;
    std::atomic<bool> stopping = false;
    std::vector<std::thread> threads;

    void run() {
        std::unique_lock lock(mutex);
        while (!stopping) {
            // Noted before the work: if wake() comes during it, the counts differ and the wait
            // ends at once, so no call is lost.
            const uint64_t call = calls;
            lock.unlock();
            while (!stopping && piece()) {
            }
            lock.lock();
            called.wait(lock, [&] { return stopping || calls != call; });
        }
    }
};

Helper::Helper(std::function<bool()> piece, int count) : hands(std::make_unique<Hands>()) {
    hands->piece = std::move(piece);
    for (int i = 0; i < count; i++) hands->threads.emplace_back([h = hands.get()] { h->run(); });
}

Helper::~Helper() {
    {
        std::lock_guard lock(hands->mutex);
        hands->stopping = true;
    }
    hands->called.notify_all();
    for (std::thread& thread : hands->threads) thread.join();
}

void Helper::wake() {
    {
        std::lock_guard lock(hands->mutex);
        hands->calls++;
    }
    hands->called.notify_all();
}

bool Helper::hasThreads() { return true; }
int Helper::mostHands() { return std::max(1, int(std::thread::hardware_concurrency()) - 1); }
void Helper::useTime(double) {}
