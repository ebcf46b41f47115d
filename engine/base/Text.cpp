/*
 * Cuts, compares, decodes and hashes texts, and finds the known word nearest to a misspelt one. No
 * state is kept between calls. The pieces that split and trim return are views into the caller's
 * text and live no longer than it does. didYouMean asks nearestWord, which measures each likely
 * candidate with editDistance.
 */
#include "engine/base/Text.h"

#include <algorithm>

// There is one part more than there are separators: "a,,b," gives "a", "", "b" and "", and an
// empty text gives one empty part.
std::vector<std::string_view> split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (;;) {
        size_t end = text.find(separator);
        parts.push_back(text.substr(0, end));
        if (end == text.npos) return parts;
        text.remove_prefix(end + 1);
    }
}

std::string_view trim(std::string_view text) {
    size_t begin = text.find_first_not_of(" \t\r\n");
    if (begin == text.npos) return {};
    return text.substr(begin, text.find_last_not_of(" \t\r\n") - begin + 1);
}

static char lowerLetter(char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }

std::string lower(std::string_view text) {
    std::string result(text);
    for (char& c : result) c = lowerLetter(c);
    return result;
}

bool sameIgnoringCase(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](char x, char y) { return lowerLetter(x) == lowerLetter(y); });
}

// The text must not be empty. Damage takes only the lead byte off, so the next call tries again
// right behind it.
char32_t takeCodePoint(std::string_view& text) {
    constexpr char32_t damaged = 0xFFFD;
    auto lead = uint8_t(text[0]);
    text.remove_prefix(1);
    if (lead < 0x80) return lead;
    // Bytes that follow the lead: one for 0xC2 to 0xDF, two for 0xE0 to 0xEF, three for 0xF0 to
    // 0xF4.
    int more = lead >= 0xF0 && lead < 0xF5 ? 3 : lead >= 0xE0 ? 2 : lead >= 0xC2 ? 1 : 0;
    if (!more || lead >= 0xF5 || text.size() < size_t(more)) return damaged;
    // The mask leaves the lead's own share of bits. For C3 A9 it is 0x1F, which gives 3; then 3 <<
    // 6 | 0x29 is 0xE9.
    char32_t code = lead & (0x3F >> more);
    for (int i = 0; i < more; i++) {
        auto next = uint8_t(text[i]);
        if ((next & 0xC0) != 0x80) return damaged;
        code = code << 6 | (next & 0x3F);
    }
    static const char32_t lowest[] = {0, 0x80, 0x800, 0x10000};
    // Refuses what was written with more bytes than it needs, halves of surrogate pairs, and
    // numbers beyond Unicode.
    if (code < lowest[more] || code > 0x10FFFF || (code >= 0xD800 && code < 0xE000)) return damaged;
    text.remove_prefix(more);
    return code;
}

void appendCodePoint(std::string& text, char32_t code) {
    if (code < 0x80)
        text += char(code);
    else if (code < 0x800)
        text += {char(0xC0 | code >> 6), char(0x80 | (code & 63))};
    else if (code < 0x10000)
        text += {char(0xE0 | code >> 12), char(0x80 | (code >> 6 & 63)), char(0x80 | (code & 63))};
    else
        text += {char(0xF0 | code >> 18), char(0x80 | (code >> 12 & 63)), char(0x80 | (code >> 6 & 63)),
                 char(0x80 | (code & 63))};
}

uint64_t hashOf(std::string_view text) {
    uint64_t hash = 0xcbf29ce484222325;
    // Without the cast, bytes above 127 would be negative where char is signed, and the hash would
    // differ between machines.
    for (char c : text) hash = (hash ^ uint8_t(c)) * 0x100000001b3;
    return hash;
}

// Number of letters to change, add, drop or swap with their neighbour.
static size_t editDistance(std::string_view a, std::string_view b) {
    // Three rows of the table are enough: the one above, and the one above that for swapped
    // neighbours.
    std::vector<size_t> before(b.size() + 1), last(b.size() + 1), row(b.size() + 1);
    for (size_t j = 0; j <= b.size(); j++) last[j] = j;
    for (size_t i = 1; i <= a.size(); i++) {
        row[0] = i;
        for (size_t j = 1; j <= b.size(); j++) {
            size_t change = lowerLetter(a[i - 1]) == lowerLetter(b[j - 1]) ? 0 : 1;
            row[j] = std::min({last[j] + 1, row[j - 1] + 1, last[j - 1] + change});
            if (i > 1 && j > 1 && a[i - 1] == b[j - 2] && a[i - 2] == b[j - 1])
                row[j] = std::min(row[j], before[j - 2] + 1);
        }
        before.swap(last);
        last.swap(row);
    }
    return last[b.size()];
}

std::string nearestWord(std::string_view word, std::span<const std::string> words) {
    std::string best;
    // One more than the changes allowed: a word of 9 letters may differ by 3, one of 5 letters by
    // 1. Of equally near words the first stays.
    size_t least = std::max<size_t>(1, word.size() / 3) + 1;
    for (const std::string& candidate : words) {
        size_t longer = std::max(word.size(), candidate.size()), shorter = std::min(word.size(), candidate.size());
        // Each letter of difference in length costs at least one change, so such a word can't win.
        if (longer - shorter >= least) continue;
        size_t distance = editDistance(word, candidate);
        if (distance < least) least = distance, best = candidate;
    }
    return best;
}
std::string didYouMean(std::string_view word, std::span<const std::string> words) {
    std::string near = nearestWord(word, words);
    return near.empty() ? "" : "; did you mean '" + near + "'?";
}
