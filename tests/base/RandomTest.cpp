/*
 * Checks the random numbers, shuffling and Guid. Fixed seeds make the counts repeatable, so the
 * statistical limits either hold in every run or in none. The Guid tests go from value to text and
 * back, and try damaged texts.
 */
#include "engine/base/Random.h"

#include <gtest/gtest.h>

TEST(Random, RepeatsTheSameNumbersEverywhere) {
    Random random(7), other(8);
    // Pins the sequence itself: another generator or seeding would change what a stored seed
    // brings forth.
    EXPECT_EQ(random.bits(), 12923355070828475994u);
    EXPECT_NE(Random(7).bits(), other.bits());
    EXPECT_NE(Random().bits(), Random().bits());
}

TEST(Random, KeepsItsRanges) {
    Random random(1);
    int counts[6] = {};
    double sum = 0, inside = 0;
    float lowest = 9, highest = 0;
    for (int i = 0; i < 60000; i++) {
        // The upper end is left out, so -2 to 3 come up and fill the six counters at 0 to 5.
        counts[random.range(-2, 4) + 2]++;
        float f = random.range(2.f, 3.f);
        lowest = std::min(lowest, f), highest = std::max(highest, f), sum += f;
        vec2 p = random.inDisc();
        vec3 s = random.inSphere();
        ASSERT_LE(std::max(glm::length(p), glm::length(s)), 1.00001f);
        // Half the radius holds a quarter of the area, so 0.25 shows that points don't crowd at
        // the centre.
        inside += glm::length(p) < 0.5f;
    }
    for (int count : counts) EXPECT_NEAR(count, 10000, 400);
    EXPECT_NEAR(sum / 60000, 2.5, 0.01);
    EXPECT_NEAR(inside / 60000, 0.25, 0.01);
    EXPECT_TRUE(lowest >= 2 && lowest < 2.001f && highest > 2.999f && highest <= 3);
    EXPECT_EQ(random.range(5, 5), 5);
    EXPECT_EQ(random.range(5, -5), 5);
    // The distance between these ends does not fit an int.
    int widest = random.range(INT32_MIN, INT32_MAX);
    EXPECT_LT(widest, INT32_MAX);
}

TEST(Random, ShufflesEvenly) {
    Random random(1);
    int firstStays = 0;
    for (int i = 0; i < 10000; i++) {
        std::vector<int> list{0, 1, 2, 3};
        random.shuffle(list);
        firstStays += list[0] == 0;
        // Sorted again, the list must hold the same four numbers: none lost, none doubled.
        std::sort(list.begin(), list.end());
        ASSERT_EQ(list, (std::vector<int>{0, 1, 2, 3}));
    }
    EXPECT_NEAR(firstStays, 2500, 200);
}

TEST(Guid, WritesAndReadsItself) {
    for (int i = 0; i < 100; i++) {
        Guid id = Guid::create(), read;
        std::string text = id.text();
        EXPECT_EQ(text.size(), 36u);
        EXPECT_EQ(text[14], '4');
        // Position 14 holds the version, and 19 the variant, whose top bits 10 leave 8, 9, a or b.
        EXPECT_NE(std::string("89ab").find(text[19]), std::string::npos);
        ASSERT_TRUE(Guid::parse(text, read));
        EXPECT_EQ(read, id);
    }
    Guid id;
    ASSERT_TRUE(Guid::parse("01234567-89AB-4cde-8f01-23456789abcd", id));
    EXPECT_EQ(id.text(), "01234567-89ab-4cde-8f01-23456789abcd");
    for (const char* text : {"", "01234567-89ab-4cde-8f01-23456789abc", "01234567-89ab-4cde-8f01-23456789abcg",
                             "01234567089ab-4cde-8f01-23456789abcd"})
        EXPECT_FALSE(Guid::parse(text, id)) << text;
}
