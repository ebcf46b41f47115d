/*
 * Checks that a line logged by the listener does not come back to it, and that the listener may
 * remove itself while it runs.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"

namespace {
int heard = 0;
TEST(LogTest, AListenerMayLogItself) {
    setLogPrinted(LogLevel(9));
    setLogListener([](LogLevel, std::string_view line) {
        heard++;
        logError("heard " + std::string(line));
        if (line == "last") setLogListener(nullptr);
    });
    for (const char* line : {"first", "last", "unheard"}) logError(line);
    EXPECT_EQ(heard, 2);
    setLogPrinted(LogLevel::Info);
}
} // namespace
