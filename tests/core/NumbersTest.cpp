/*
 * Pins down how numbers and times are written and read, mostly through tables of input and
 * expected text. Compact numbers are tested in both directions, with a round trip over the whole
 * range of suffixes, and then as a value type that refuses bad text. The time test runs on a
 * virtual clock, which it has to start first and stop before it ends.
 */
#include "engine/base/Clock.h"
#include "game/core/numbers/CompactNumber.h"
#include "game/core/numbers/TimeUtils.h"
#include "game/core/numbers/UtilsApp.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/numbers/UtilsTime.h"

#include <gtest/gtest.h>

namespace {
using namespace UtilsNumber;

TEST(UtilsNumberTest, WritesCompactNumbers) {
    // After K, M, B and T the suffixes are letters: a is 1e15, z is 1e90, aa is 1e93 and ct is
    // 1e306. The suffix is chosen before rounding, so 999'999 becomes 999.999K and is written as
    // 1000K, not 1M.
    const std::pair<double, const char*> cases[] = {
        {-0.2, "0"},       {-5000, "-5000"}, {2.5, "2"},     {998.5, "998"},     {999, "999"},  {999.5, "999.5"},
        {999.999, "1000"}, {1000, "1K"},     {1500, "1.5K"}, {999'999, "1000K"}, {1e6, "1M"},   {1'234'567, "1.23M"},
        {1e15, "1a"},      {2.5e16, "25a"},  {1e90, "1z"},   {1e93, "1aa"},      {1e306, "1ct"}};
    for (auto& [value, text] : cases) EXPECT_EQ(Format(value), text);

    EXPECT_EQ(Format(1234.5, 3), "1.234K"); // halves go to the even neighbour
    EXPECT_EQ(FormatPoint(12.5, 2), "12.5");
    EXPECT_EQ(FormatPoint(999.999, 2), "1000");
    EXPECT_EQ(FormatPoint(0.00001, 5), "0.00001");
    EXPECT_EQ(FormatPoint(10'000'000, 0), "10M");
    EXPECT_EQ(FormatPoint_CompactRounded(12.5, 2), "12");
    // A negative number is not shortened but grouped, with a dot between the thousands. Decimals,
    // where they are written, follow a comma.
    EXPECT_EQ(FormatPoint_CompactRounded(-1235, 2), "-1.235");
    EXPECT_EQ(FormatPoint_CompactRounded(1234, 2), "1.23K");
    EXPECT_EQ(FormatPricePoint(1'234'567), "1.234.567");
    EXPECT_EQ(FormatWithSeparator(1'234'567.5), "1.234.568");
    EXPECT_EQ(FormatWithSeparator(1'234'567.891, 2), "1.234.567,89");
}

TEST(UtilsNumberTest, ReadsCompactNumbers) {
    // Text that is no number gives 0. The case of K matters: 1.5K is 1500, but a small k is the
    // eleventh letter suffix, 1e45. Suffixes past the range of a double give infinity, however
    // long they are, though zero times such a suffix stays 0.
    const std::pair<const char*, double> cases[] = {
        {"", 0},         {"  ", 0},      {"12", 12},       {" 2M ", 2e6},  {"1.5K", 1500},
        {"1.5 K", 1500}, {"-3K", -3000}, {"+4", 4},        {"1,000", 0},   {"K", 0},
        {"1k", 1e45},    {"1A", 1e15},   {"1aa", 1e93},    {"1ct", 1e306}, {"1cu", INFINITY},
        {"0cu", 0},      {"1a-b", 0},    {"1\xc3\xa9", 0}, {"nan", 0},     {"1zzzzzzzzzzzzzzzz", INFINITY}};
    for (auto& [text, value] : cases) EXPECT_EQ(ParseCompactNumber(text), value) << text;
    for (double value = 1e3; value < 1e307; value *= 1000) {
        double near = ParseCompactNumber(Format(value * 1.0000001)); // whatever the last digit of `value` is
        EXPECT_NEAR(near / value, 1, 1e-9);
        // A value slightly below its power of 1000 would be written as 1000 with the suffix
        // before, which also begins with 1 but is not the text meant here.
        EXPECT_EQ(Format(near)[0], '1');
    }
    EXPECT_EQ(CompactNumberMath::Add("1.5K", "500"), "2K");
    // Amounts do not go below zero, and dividing by zero gives 0 as well.
    EXPECT_EQ(CompactNumberMath::Subtract("1K", "10K"), "0");
    EXPECT_EQ(CompactNumberMath::Divide("1K", 0), "0");
}

TEST(CompactNumberTest, TakesOnlyAmounts) {
    CompactNumber price;
    PlainReading reading;
    EXPECT_TRUE(Kind<CompactNumber>::read(price, Value::word("2.50K"), reading));
    // The parser turns much of this into 0, so reading has to tell a bad text from a real zero. A
    // refused text leaves the former price as it was, which the two checks below show.
    for (const char* text : {"l0", "", "1,000", "-5", "1cu", "null"})
        EXPECT_FALSE(Kind<CompactNumber>::read(price, Value::word(text), reading)) << text;
    EXPECT_EQ(price.Number(), 2500);
    EXPECT_EQ(price.Text(), "2.50K"); // as it was written
}

TEST(UtilsTimeTest, TellsWhatIsLeft) {
    startVirtualClock(DateTime::of(2026, 1, 31, 13, 5));
    // Parts of a second are cut off, so 59'999 ms show 59 seconds. Hours appear once there is one,
    // and they count on past 24 instead of turning into days.
    const std::pair<int64_t, const char*> left[] = {
        {-5, "00:00"}, {59'999, "00:59"}, {3'600'000, "01:00:00"}, {90'000'000, "25:00:00"}};
    for (auto& [milliseconds, text] : left)
        EXPECT_EQ(UtilsTime::FormatTimeLeft(UtilsTime::UnixTimeMilliseconds() + milliseconds), text);
    int64_t later = UtilsTime::CreateExpireAfterSeconds(3'000'000); // more milliseconds than an int has
    EXPECT_EQ(UtilsTime::SecondsLeft(later), 3'000'000);
    advanceVirtualClock(3'000'000);
    // The clock now stands exactly on the end, and that moment already counts as expired.
    EXPECT_TRUE(UtilsTime::IsExpired(later));
    EXPECT_EQ(UtilsTime::SecondsLeft(later), 0);
    // The jump was of almost 35 days, so the date is set anew before it is read as digits.
    setWallClock(DateTime::of(2026, 1, 31, 13, 5));
    EXPECT_EQ(UtilsApp::CurrentDateInt(), 20260131);
    EXPECT_EQ(UtilsApp::CurrentTimeInt(), 1305);
    int64_t now = TimeUtils::GetUnixTimeMilliseconds();
    EXPECT_EQ(TimeUtils::ToUnixTimeMilliseconds(TimeUtils::FromUnixTimeMilliseconds(now)), now);
    stopVirtualClock();

    // The short form keeps the two largest units: 90'061 s are 1 day, 1 hour, 1 minute and 1
    // second, of which the last two are left out.
    const std::pair<double, const char*> spans[] = {{59, "59s"}, {60, "1m 0s"}, {3600, "1h 0m"}, {90'061, "1d 1h"}};
    for (auto& [seconds, text] : spans) EXPECT_EQ(TimeUtils::FormatElapsedTimeShort(seconds), text);
    EXPECT_EQ(TimeUtils::FormatElapsedTime(90'061), "1d 1h 1m 1s");
    EXPECT_EQ(TimeUtils::GetProgress01(10, 20, 15), 0.5f);
    // A span that ends before it starts gives 1.
    EXPECT_EQ(TimeUtils::GetProgress01(20, 10, 0), 1);
}

TEST(UtilsAppTest, WritesShortNumbers) {
    // Up to 99'999 all digits are written. Each further unit begins at 100 of its own, and the
    // rest is cut off: 99'999'999 gives 99999K, not 100000K.
    const std::pair<int64_t, const char*> cases[] = {{-5, "-5"},
                                                     {99'999, "99999"},
                                                     {100'000, "100K"},
                                                     {99'999'999, "99999K"},
                                                     {100'000'000, "100M"},
                                                     {100'000'000'000, "100B"}};
    for (auto& [number, text] : cases) EXPECT_EQ(UtilsApp::FormatSortNumber(number), text);
    EXPECT_EQ(UtilsApp::FormatSortNumber2(10'000), "10K");
    EXPECT_EQ(UtilsApp::FormatNumberSign(0), "+0");
    EXPECT_EQ(UtilsApp::FormatNumber(12.345), "12.35");
}
} // namespace
