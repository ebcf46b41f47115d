/*
 * Runs coroutine tasks against a clock that moves when frame() is called, so waits can be checked
 * to the frame. The tasks write their steps into the shared string story; took() hands it over and
 * empties it, so an expectation sees what happened since the one before. Ending a task early must
 * also destroy its variables, and static_asserts hold which parameters and awaits may compile.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/task/Task.h"
#include "tests/Logged.h"

namespace {
std::string story;
std::string took() { return std::exchange(story, {}); }

// The clock moves before Tasks::runDue(), so a wait is judged by the new time: one of 0.25 s begun
// at 0.2 still waits at 0.4 and ends in the frame that reaches 0.5.
void frame(double length = 0.1) {
    gameClock.frame++;
    gameClock.time += length;
    gameClock.unscaledTime += length;
    Tasks::runDue();
    Tasks::runEndOfFrame();
}

struct Note { // tells when a task's variables go
    ~Note() { story += "gone "; }
};

struct Worker : Object {
    using Object::markDying;
    Task<int> count(int upTo) {
        Note note;
        for (int i = 1; i <= upTo; i++) {
            story += std::to_string(i) + " ";
            co_await nextFrame();
        }
        co_return upTo * 10;
    }
    Task<> outer() {
        story += std::to_string(co_await count(2)) + " ";
        co_await seconds(0.25);
        story += "end ";
    }
};

// The condition stays false, so the loop of waiting can end through the token alone. The body
// doesn't touch the token; taking it as a parameter is enough.
Task<> cancellable(CancelToken) {
    co_await until([] { return false; });
}
// Swallows the cancellation and waits again, so the exception alone can't end it. What tries
// points to must outlive the task.
Task<> stubborn(int* tries) {
    for (;;) {
        try {
            co_await nextFrame();
        } catch (Cancelled) {
            ++*tries;
        }
    }
}
Task<> pausing() { co_await seconds(1); }
// Like stubborn(), but the wait it is cancelled in belongs to a second task, and each round begins
// a new one.
Task<> clinging() {
    for (;;) {
        try {
            co_await pausing();
        } catch (Cancelled) {
        }
    }
}
Task<> failing() {
    co_await nextFrame();
    throw std::runtime_error("ouch");
}

TEST(TaskTest, RunsAtOnceAndThenWaitByWait) {
    Worker worker;
    worker.outer().forget();
    EXPECT_EQ(took(), "1 ");
    frame();
    EXPECT_EQ(took(), "2 ");
    frame();
    // count() destroys its variables at co_return, before outer() receives 2 * 10, hence "gone"
    // before "20".
    EXPECT_EQ(took(), "gone 20 ");
    frame(), frame();
    EXPECT_EQ(took(), "");
    frame();
    EXPECT_EQ(took(), "end ");
    EXPECT_EQ(Tasks::count(), 0u);
}

TEST(TaskTest, EndsWithItsOwnerOrItsToken) {
    {
        Worker worker;
        worker.outer().forget();
        // Ending happens inside this call: Note's destructor has run without a frame.
        TaskState::endAll(worker);
        EXPECT_EQ(took(), "1 gone ");
    }
    CancelSource source;
    CancelSource linked{source.token()};
    cancellable(linked.token()).forget();
    EXPECT_EQ(Tasks::count(), 1u);
    // linked was made from source's token, so cancelling source reaches the task that holds
    // linked's token.
    source.cancel();
    EXPECT_EQ(Tasks::count(), 0u);
    cancellable(source.token()).forget(); // too late: stops at its first wait
    EXPECT_EQ(Tasks::count(), 0u);
}

TEST(TaskTest, ATaskBegunTooLateStopsAtItsFirstWait) {
    struct Restless : Object {
        Task<> work(int again) {
            struct Again {
                Restless* self;
                int again;
                // Starts a new task while the old one is being destroyed. work(2) writes 2 and
                // waits; endAll() destroys it, which starts work(1), which stops at its wait and
                // starts work(0). There the chain ends, as again is 0.
                ~Again() {
                    if (again) self->work(again - 1).forget();
                }
            } onTheWayOut{this, again};
            story += std::to_string(again) + " ";
            co_await nextFrame();
            story += "never ";
        }
    };
    Restless worker;
    worker.work(2).forget();
    TaskState::endAll(worker);
    worker.work(0).forget();
    EXPECT_EQ(took(), "2 1 0 0 ");
    EXPECT_EQ(Tasks::count(), 0u);
}

TEST(TaskTest, AConditionMayEndItsOwnTask) {
    CancelSource source;
    auto wait = [](CancelSource* source, CancelToken) -> Task<> {
        Note note;
        // The condition cancels the task that owns it and then still reads its captured text. It
        // must therefore stay alive until it returns; the 46 characters are long enough to live
        // outside the string object, so an early release would touch freed memory.
        co_await until([source, text = std::string("longer than what fits into the function itself")] {
            source->cancel();
            story += std::to_string(text.size()) + " ";
            return false;
        });
    };
    wait(&source, source.token()).forget();
    frame();
    EXPECT_EQ(took(), "46 gone ");
}

// What could be gone after a wait doesn't compile.
static_assert(safeTaskParameter<std::string> && safeTaskParameter<Ref<Worker>> && safeTaskParameter<int*>);
// A raw Worker pointer is refused where int* passes: the object may be destroyed during a wait,
// and Ref<Worker> is the way to hold one.
static_assert(!safeTaskParameter<Worker*> && !safeTaskParameter<Worker&> && !safeTaskParameter<const std::string&>);
static_assert(!safeTaskParameter<std::string&&> && !safeTaskParameter<std::string_view>);
// A member coroutine gets its own object as the first parameter, so a reference to a Worker has to
// pass there.
static_assert(safeFirstTaskParameter<Worker&> && !safeFirstTaskParameter<const std::string&>);
template<class F> constexpr bool captures(F) { return isCapturingLambda<F>; }
static_assert(captures([n = 1] { return n; }) && !captures([] {}));
// A result goes to one only.
template<class T>
concept AwaitedTwice = requires(T& task) { task.operator co_await(); };
// A named task can't be awaited as it stands; a temporary such as count(2) can.
static_assert(!AwaitedTwice<Task<int>>);

TEST(TaskTest, ATaskThatWillNotEndIsPutAway) {
    Logged logged;
    int tries = 0;
    Task<> task = stubborn(&tries);
    task.handle().stop();
    frame();
    EXPECT_EQ(tries, 17); // the wait it was in, and 16 refused ones
    // After the 16 refused waits the task is given up, so it is done although its loop has no end.
    EXPECT_TRUE(task.done());
}

TEST(TaskTest, WhatATaskWaitedForRunsOnWhenThatIsPutAway) {
    Logged logged;
    TaskHandle handle;
    {
        Task<> task = clinging();
        handle = task.handle();
    }
    handle.stop();
    frame();
    EXPECT_FALSE(handle.running());
    // The pausing() that clinging() began last is a task of its own and still counts. The next
    // frame is a second long, which lets its wait run out.
    EXPECT_GT(Tasks::count(), 0u);
    frame(1);
    EXPECT_EQ(Tasks::count(), 0u);
}

TEST(TaskTest, ErrorsOfTasksThatNobodyAwaitsAreLogged) {
    Logged logged;
    failing().forget();
    frame();
    EXPECT_EQ(logged.errors(), "[a task] a task failed: ouch\n");
}

TEST(TaskTest, CompletionsWakeAllWhoWait) {
    Completion<int> answer;
    auto wait = [](Completion<int> answer) -> Task<> { story += std::to_string(co_await answer.wait()) + " "; };
    wait(answer).forget();
    wait(answer).forget();
    // The waiting tasks hold copies of answer, yet wake by this call and without a frame. The
    // first value stays: completing with 5 changes nothing, and a later waiter gets 4 at once.
    answer.complete(4);
    answer.complete(5);
    wait(answer).forget();
    EXPECT_EQ(took(), "4 4 4 ");
}
} // namespace
