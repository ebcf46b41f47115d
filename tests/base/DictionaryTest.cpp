/*
 * Checks that a Dictionary keeps its order of insertion and bears changes while a loop runs over
 * it, even the removal of the current entry or of all entries.
 */
#include <gtest/gtest.h>

#include "engine/base/Dictionary.h"

namespace {
TEST(DictionaryTest, EntriesComeAndGoWhileSomebodyLooks) {
    Dictionary<std::string, int> map;
    // The right side is evaluated first, so a word gets the size before it came in: dig is 0.
    for (const char* word : {"dig", "bomb", "tower", "rocket", "gum"}) map[word] = int(map.size());
    const int* tower = map.find("tower");
    std::string seen;
    for (auto& [word, number] : map) {
        seen += word + std::to_string(number) + " ";
        if (word == "dig") map.erase("bomb"), map["egg"] = 9;
        if (word == "rocket") map.erase(word);
    }
    EXPECT_EQ(seen, "dig0 tower2 rocket3 gum4 egg9 ");
    EXPECT_EQ(map.find("tower"), tower);
    EXPECT_FALSE(map.contains("rocket"));
    Dictionary<std::string, int> moved = std::move(map);
    EXPECT_EQ(moved.begin()->first, "dig");
    for (auto& entry : moved) {
        EXPECT_EQ(entry.first, "dig");
        moved.clear();
    }
}
} // namespace
