#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/task/Task.h"
#include "tests/Logged.h"

namespace {
std::string story;
std::string took() { return std::exchange(story, {}); }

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

Task<> cancellable(CancelToken) {
    co_await until([] { return false; });
}
Task<> stubborn(int* tries) {
    for (;;) {
        try {
            co_await nextFrame();
        } catch (Cancelled) {
            ++*tries;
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
        TaskState::stopAll(worker, false);
        EXPECT_EQ(took(), "1 gone ");
    }
    CancelSource source;
    CancelSource linked{source.token()};
    cancellable(linked.token()).forget();
    EXPECT_EQ(Tasks::count(), 1u);
    source.cancel();
    EXPECT_EQ(Tasks::count(), 0u);
    cancellable(source.token()).forget(); // too late: stops at its first wait
    EXPECT_EQ(Tasks::count(), 0u);
}

TEST(TaskTest, ATaskThatWillNotEndIsPutAway) {
    Logged logged;
    int tries = 0;
    Task<> task = stubborn(&tries);
    task.handle().stop();
    frame();
    EXPECT_EQ(tries, 17); // the wait it was in, and 16 refused ones
    EXPECT_TRUE(task.done());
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
    answer.complete(4);
    answer.complete(5);
    wait(answer).forget();
    EXPECT_EQ(took(), "4 4 4 ");
}
} // namespace
