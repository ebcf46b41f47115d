/*
 * Checks dates and the clocks that the game reads. DateTime is tried as a plain value: its parts,
 * its sums at the edges of the range, and its text in both directions. The clock functions share
 * one state for the whole process, so their test runs as a sequence, from the system's time
 * through a moved wall clock to a virtual one and back.
 */
#include "engine/base/Clock.h"

#include <gtest/gtest.h>

TEST(DateTime, TellsItsParts) {
    EXPECT_EQ(DateTime::of(1, 1, 1).ticks, 0);
    EXPECT_EQ(DateTime::of(1970, 1, 1).unixSeconds(), 0);
    DateTime leap = DateTime::of(2024, 2, 28, 23, 59, 58).plusSeconds(2);
    EXPECT_EQ(leap.text(), "2024-02-29 00:00:00");
    EXPECT_EQ(leap.dayOfWeek(), 4);
    EXPECT_EQ(leap.plusDays(1).text("MM/dd/yyyy HH:mm:ss"), "03/01/2024 00:00:00");
    EXPECT_EQ(DateTime::of(2026, 12, 25, 13, 5, 9).date(), DateTime::of(2026, 12, 25));
    EXPECT_EQ(DateTime::of(2026, 1, 31).secondsSince(DateTime::of(2026, 1, 30, 12)), 12 * 3600);
    EXPECT_EQ(DateTime::fromUnixSeconds(1'700'000'000).text(), "2023-11-14 22:13:20");
    // Damaged saves hold any number.
    for (int64_t ticks : {INT64_MIN, int64_t(-1), INT64_MAX})
        EXPECT_FALSE(DateTime{ticks}.plusDays(-9).plusSeconds(1e300).date().text().empty());
}

TEST(DateTime, ReadsWhatItWrites) {
    DateTime read;
    ASSERT_TRUE(DateTime::parse("12/25/2026 04:45:00", read, "MM/dd/yyyy HH:mm:ss"));
    EXPECT_EQ(read, DateTime::of(2026, 12, 25, 4, 45));
    for (const char* text : {"", "2026-02-29 00:00:00", "2026-01-01 24:00:00", "2026-01-01 00:00:00 ", "2026-1-1 0:0:0",
                             "2026-01-01 00:-1:00", "0000-01-01 00:00:00"})
        EXPECT_FALSE(DateTime::parse(text, read)) << text;
}

TEST(Clock, FollowsTheSystemUntilAScriptTakesOver) {
    EXPECT_NEAR(double(unixSeconds()), double(std::time(nullptr)), 2);
    EXPECT_FALSE(timeZoneName().empty());
    double before = realTime();
    // Moves the date by a day but leaves realTime running on, so that measured spans don't jump.
    moveWallClock(86400);
    EXPECT_NEAR(double(unixSeconds()), double(std::time(nullptr)) + 86400, 2);
    EXPECT_NEAR(realTime(), before, 1);

    startVirtualClock(DateTime::of(2026, 1, 1));
    advanceVirtualClock(1.25);
    EXPECT_EQ(realTime(), 1.25);
    // The first second of 2026 is 1'767'225'600 in Unix time, and 1.25 s were added.
    EXPECT_EQ(unixMilliseconds(), 1'767'225'601'250);
    setWallClock(DateTime::of(2030, 6, 1));
    advanceVirtualClock(60);
    EXPECT_EQ(localNow().text(), "2030-06-01 00:01:00");
    EXPECT_EQ(realTime(), 61.25);
    // Also drops the day added above; without this call later tests would find a stopped clock.
    stopVirtualClock();
    EXPECT_NEAR(double(unixSeconds()), double(std::time(nullptr)), 2);
}
