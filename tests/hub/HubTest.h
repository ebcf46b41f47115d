// The hub's content, with its colours, on an empty save folder.
#pragma once
#include "tests/core/CoreTest.h"

class HubTest : public CoreTest {
protected:
    void SetUp() override;
    static void run(double seconds);
    // A video neither shows nor fails for so long that the game gives it up, and comes after all.
    static void watchLate(const std::function<void()>& ask, const std::function<void()>& meanwhile);
};
