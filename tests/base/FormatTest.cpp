/*
 * Checks how numbers become text, how texts with places are filled, and how numbers are read back.
 * The tables hold the edges: rounding, grouping, signs and formats that are not understood.
 * Writing and reading are then tied together, as what formatNumber writes must give parseNumber
 * the same value again.
 */
#include "engine/base/Format.h"

#include <gtest/gtest.h>
#include <limits>

TEST(Format, WritesNumbers) {
    struct Case {
        double value;
        const char *format, *text;
    };
    // Halves round away from zero and by the decimal digits: 2.675 is stored slightly below that,
    // yet becomes 2.68. A value rounded to zero loses its minus sign, and an unknown format such
    // as Q7 writes the plain number.
    for (auto [value, format, text] : std::initializer_list<Case>{
             {0, "", "0"},
             {-0.5, "", "-0.5"},
             {0.1, "", "0.1"},
             {100000, "", "100000"},
             {1e300, "", "1e+300"},
             {0.5, "0", "1"},
             {2.5, "F0", "3"},
             {-2.5, "F0", "-3"},
             {-0.004, "0.00", "0.00"},
             {2.675, "F2", "2.68"},
             {9.999, "0.00", "10.00"},
             {7, "00", "07"},
             {3.14159, "0.##", "3.14"},
             {3.1, "0.##", "3.1"},
             {3, "0.##", "3"},
             {0.06, "0.0##", "0.06"},
             {1234567.891, "N0", "1,234,568"},
             {-1234.5, "N2", "-1,234.50"},
             {999.999, "N2", "1,000.00"},
             {0.125, "P0", "13%"},
             {0, "P0", "0%"},
             {0.0004, "F3", "0.000"},
             {1.5, "D2", "1.5"},
             {1.5, "Q7", "1.5"},
             {1.5, "0.0x", "1.5"},
             {1e20, "N0", "100,000,000,000,000,000,000"},
             {std::numeric_limits<double>::infinity(), "0.00", "inf"},
         })
        EXPECT_EQ(formatNumber(value, format), text) << value << " " << format;

    // Widened to double, 0.1f would show as 0.10000000149; the float must keep its own short form.
    EXPECT_EQ(formatNumber(0.1f), "0.1");
    EXPECT_EQ(formatNumber(16777216.0f), "16777216");
    EXPECT_EQ(formatNumber(int64_t(5), "D2"), "05");
    EXPECT_EQ(formatNumber(int64_t(-1234567), "N0"), "-1,234,567");
    // This number has no positive counterpart in int64_t, so it can't be negated before writing.
    EXPECT_EQ(formatNumber(std::numeric_limits<int64_t>::min()), "-9223372036854775808");
    EXPECT_EQ(formatPlain(1.5e21), "1500000000000000000000");
}

TEST(Format, FillsPlaces) {
    EXPECT_EQ(format("{0:00}:{1:00}", 3, 7.2f), "03:07");
    EXPECT_EQ(format("{1} {0} {1}", "a", std::string("b")), "b a b");
    EXPECT_EQ(format("{} of {:0.00}", 1, 2.5), "1 of 2.50");
    EXPECT_EQ(format("{\"n\": {}}", 1), "{\"n\": 1}");
    // A place without an argument, or one that can't be read, stays as it stands.
    EXPECT_EQ(format("{} {} {7} {x} {", 1), "1 {} {7} {x} {");
    EXPECT_EQ(format("{-1}{0:}{0:?}", 5), "{-1}55");
}

TEST(Format, ReadsBackWhatItWrites) {
    uint64_t bits = 1;
    for (int i = 0; i < 10000; i++) {
        // Steps through 64-bit patterns, wrapping on overflow, so that doubles of all sizes turn
        // up; infinities and NAN are skipped.
        bits = bits * 6364136223846793005 + 1442695040888963407;
        double value = std::bit_cast<double>(bits), read = 0;
        if (!std::isfinite(value)) continue;
        ASSERT_TRUE(parseNumber(formatNumber(value), read));
        ASSERT_EQ(value, read);
    }
    double number = 5;
    for (const char* text : {"", " 1", "1 ", "1,5", "nan", "inf", "1e999", "0x10", "--1"})
        EXPECT_FALSE(parseNumber(text, number)) << text;
    // A failed reading leaves the old value alone.
    EXPECT_EQ(number, 5);
    int64_t whole = 0;
    EXPECT_TRUE(parseNumber("-9223372036854775808", whole));
    EXPECT_FALSE(parseNumber("9223372036854775808", whole));
    EXPECT_FALSE(parseNumber("1.5", whole));
}
