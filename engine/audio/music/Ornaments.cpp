#include "engine/audio/music/Ornaments.h"

#include <algorithm>

namespace {

constexpr int lastTone = 20; // of three octaves

// "3'" is the tenth tone of the key, counted from 0; -1 for words that aren't a single tone.
int toneOf(std::string_view word) {
    if (word.starts_with('#') || word.starts_with('b')) word.remove_prefix(1);
    if (word.empty() || word[0] < '1' || word[0] > '7') return -1;
    const auto octaves = std::ranges::count(word, '\'');
    return size_t(octaves) + 1 == word.size() ? word[0] - '1' + 7 * int(octaves) : -1;
}

std::string wordOf(int tone) { return char('1' + tone % 7) + std::string(size_t(tone / 7), '\''); }

// A tone that sounds for several words.
struct Held {
    size_t first, last;
};

std::vector<Held> heldTones(const SungBar& bar) {
    std::vector<Held> result;
    for (size_t i = 0; i + 1 < bar.size(); i++) {
        size_t last = i;
        while (last + 1 < bar.size() && (bar[last + 1] == "-" || bar[last + 1] == ".")) last++;
        if (last > i && toneOf(bar[i]) >= 0) result.push_back({i, last});
    }
    return result;
}

// From a tone to the next: what lies between them, or just below where it goes.
int stepTo(int next, int from) {
    if (next < 0 || next == from) return std::min(from + 1, lastTone);
    return next > from ? next - 1 : next + 1;
}

} // namespace

// Two short tones and a longer one, where a long one was.
static void turn(SungBar& bar, size_t at, int over) {
    const std::string word = bar[at];
    bar[at] = "(" + word;
    bar[at + 1] = word;
    bar.insert(bar.begin() + std::ptrdiff_t(at) + 1, wordOf(over) + "?)");
}

std::vector<SungBar> versionsOf(const std::vector<std::string_view>& bar) {
    const SungBar plain(bar.begin(), bar.end());
    const std::vector<Held> held = heldTones(plain);
    std::vector<SungBar> result{plain};
    auto add = [&] { return &result.emplace_back(plain); };
    for (auto [first, last] : held) // a step towards the next tone
        (*add())[last] = wordOf(stepTo(last + 1 < bar.size() ? toneOf(bar[last + 1]) : -1, toneOf(bar[first]))) + "?";
    for (auto [first, last] : held) // a turn over its neighbour
        turn(*add(), first, std::min(toneOf(bar[first]) + 1, lastTone));
    for (auto [first, last] : held) // once more, softly
        (*add())[last] = plain[first] + "?";
    for (auto [first, last] : held) // a turn under it
        turn(*add(), first, toneOf(bar[first]) > 0 ? toneOf(bar[first]) - 1 : 2);
    return result;
}
