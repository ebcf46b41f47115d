// What a test leaves behind ends with it, so that they may run in any order.
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/scene/Application.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/task/Task.h"

namespace {
struct Anew : testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override {
        endAll();
        Frame::run(10); // sounds and blows are over when the next one begins
        endAll();
        EXPECT_EQ(Lifecycle::liveObjects(), 0u);
        EXPECT_EQ(Tasks::count(), 0u);
        stopVirtualClock();
        Application::setPaused(false);
        Application::setFocused(true);
    }
    static void endAll() {
        for (int round = 0; round < 10 && Lifecycle::liveObjects(); round++) { // goodbyes may make new things
            Lifecycle::endAll(Lifecycle::sceneRoots());
            Lifecycle::endAll(Lifecycle::keptRoots());
        }
        Tasks::stopAll();
    }
};
[[maybe_unused]] const bool listens = (testing::UnitTest::GetInstance()->listeners().Append(new Anew), true);
} // namespace
