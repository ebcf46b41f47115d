/*
 * Switches the connectivity service on and off and checks how InternetHelper answers, how often it
 * tries and when its view appears, and then how SafeCancellationScope replaces a running task.
 * Checks are started first and answered while frames run, so each result is read after a wait.
 */
#include "engine/base/Clock.h"
#include "engine/net/Http.h"
#include "engine/services/Services.h"
#include "game/core/net/InternetHelper.h"
#include "game/core/net/SafeCancellationScope.h"
#include "game/core/views/View.h"
#include "game/core/views/ViewContainer.h"
#include "tests/ui/UiTest.h"

namespace {
struct InternetTest : UiTest {
    void SetUp() override {
        UiTest::SetUp();
        show("/Views: { ViewContainer: {} }");
    }
    void TearDown() override {
        // The service is shared by all tests, so a test that went offline must not leave it so.
        services().connectivity.online = true;
        UiTest::TearDown();
    }
    static size_t views() { return World::findAll<UI::View>().size(); }
};

TEST_F(InternetTest, ViewComesOnceAndGoesWithTheConnection) {
    for (bool online : {false, false, true, false, true}) {
        services().connectivity.online = online;
        Task<bool> answer = InternetHelper::CheckInternetWithView();
        // Starting a check withdraws the last answer at once, even if it was yes; until the new
        // one comes there counts as no connection.
        EXPECT_FALSE(InternetHelper::IsInternetAvailable());
        run(1);
        EXPECT_TRUE(answer.done());
        EXPECT_EQ(InternetHelper::IsInternetAvailable(), online);
        // The second check in a row without a connection must not open a second view, and the
        // first one with a connection closes it.
        EXPECT_EQ(views(), online ? 0u : 1u);
    }
}

TEST_F(InternetTest, TriesForAWhileButNotTooOften) {
    // Brings the game clock to 6 s or more, so that the first check is not itself taken as too
    // soon.
    run(std::max(0.0, 6 - gameClock.time));
    services().connectivity.online = false;
    InternetHelper::CheckInternetAvailable();
    run(2);
    EXPECT_EQ(views(), 0u); // still hoping
    services().connectivity.online = true;
    run(1);
    EXPECT_TRUE(InternetHelper::IsInternetAvailable());

    services().connectivity.online = false;
    InternetHelper::CheckInternetAvailable(); // too soon
    run(1.5);
    EXPECT_TRUE(InternetHelper::IsInternetAvailable());
    run(1);
    // 5.5 s after the first check a new one is accepted; the one after 3 s was ignored. It keeps
    // trying for more than 4.5 s before the view appears, and has given up by 6 s.
    InternetHelper::CheckInternetAvailable();
    run(4.5);
    EXPECT_EQ(views(), 0u);
    run(1.5);
    EXPECT_EQ(views(), 1u);
}

TEST_F(InternetTest, PageDecidesWhereOneIsSet) {
    auto setAddress = [](const std::string& address) {
        Content::provide("config/core/InternetSettings", "InternetSettings: { probeAddress: \"" + address + "\" }");
        // Lets go of the loaded settings; otherwise the next check would still use the address
        // from before.
        Asset::release(InternetSettings::classInfo());
    };
    setAddress("http://127.0.0.1:1/"); // where nobody answers
    Task<bool> answer = InternetHelper::CheckInternetWithoutView();
    // An HTTP answer takes real time, not game time, so this loop delivers answers and runs frames
    // until the task is done or 5 s have passed.
    for (double end = realTime() + 5; !answer.done() && realTime() < end; frame()) http().deliver();
    EXPECT_TRUE(answer.done() && !InternetHelper::IsInternetAvailable());
    setAddress("");
}

TEST_F(InternetTest, NewTaskEndsTheOneBefore) {
    std::string told;
    {
        SafeCancellationScope scope;
        auto task = [&](char name) {
            return [&told, name](CancelToken token) -> Task<> {
                // The coroutine gets its values as parameters because those are copied into its
                // frame. Captures would live in the lambda object, which may be gone when the task
                // resumes after the wait.
                return [](std::string* told, char name, CancelToken token) -> Task<> {
                    *told += name;
                    // A cancelled task ends at this wait, so its capital letter is never written.
                    co_await seconds(0.1);
                    *told += char(std::toupper(name));
                }(&told, name, token);
            };
        };
        scope.Run(task('a'));
        EXPECT_TRUE(scope.IsRunning() && !scope.ShouldRun(0));
        scope.Run(task('b'));
        run(0.2);
        // The first task was ended before its capital, the second ran through.
        EXPECT_EQ(told, "abB");
        // ShouldRun wants no task running and the given time gone by: 0.1 s has passed, 1 s has
        // not.
        EXPECT_TRUE(!scope.IsRunning() && scope.ShouldRun(0.1f) && !scope.ShouldRun(1));
        scope.Run(task('c'));
    }
    run(0.2);
    // The end of the scope cancelled the third task, so no C follows.
    EXPECT_EQ(told, "abBc");
}
} // namespace
