/*
 * Turns the text of a recipe into numbered lines of phrases and words, and single words into notes
 * and amounts. The words are views into the text that the RecipeFile holds, so the file must
 * outlive the lines read from it. The parsers of words report failure through their return value;
 * a caller that wants it told passes it to complain with the number of the line.
 */
#include "engine/audio/recipe/RecipeText.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"

RecipeFile::RecipeFile(const std::string& name, std::string text) : text_(std::move(text)) {
    // A set never moves its strings, so the pointer stays good after this file is gone, and files
    // of the same name share one.
    static std::set<std::string> names;
    this->name = &*names.insert(name).first;
}

RecipeFile::RecipeFile(const std::string& address) : RecipeFile(address, {}) { Content::readBytes(address, text_); }

void RecipeFile::complain(int line, std::string problem) const {
    Content::complain({{name, line, 1}, std::move(problem)});
}

std::vector<RecipeLine> readLines(const RecipeFile& file) {
    std::vector<RecipeLine> lines;
    int number = 0;
    for (std::string_view line : split(file.text(), '\n')) {
        // Blank lines and comments count too, so that complaints point at the right place.
        ++number;
        // Sharps are written c#4 and #7, so the sign of a comment stands alone.
        for (size_t i = 0; i < line.size(); i++)
            if (line[i] == '#' && (i == 0 || line[i - 1] == ' ') && (i + 1 == line.size() || line[i + 1] == ' '))
                line = line.substr(0, i);
        if (trim(line).empty()) continue;
        RecipeLine result{number, {}};
        for (std::string_view phrase : split(line, ',')) {
            result.phrases.emplace_back();
            for (std::string_view word : split(phrase, ' '))
                if (!trim(word).empty()) result.phrases.back().push_back(trim(word));
        }
        // Empty phrases, as after a trailing comma, are dropped, so callers may read the first
        // word of each.
        std::erase_if(result.phrases, [](auto& phrase) { return phrase.empty(); });
        if (!result.phrases.empty()) lines.push_back(std::move(result));
    }
    return lines;
}

int parseNote(std::string_view word) {
    constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7}; // a b c d e f g
    if (word.size() < 2 || word[0] < 'a' || word[0] > 'g') return -1;
    // a4 gives 9 + 12 * 5 = 69, the note that noteFrequency turns into 440 Hz.
    int note = steps[word[0] - 'a'];
    word.remove_prefix(1);
    if (word[0] == '#')
        ++note, word.remove_prefix(1);
    else if (word[0] == 'b')
        --note, word.remove_prefix(1);
    if (word.size() != 1 || word[0] < '0' || word[0] > '9') return -1;
    return note + 12 * (word[0] - '0' + 1);
}

float noteFrequency(float note) { return 440 * std::exp2((note - 69) / 12); }

bool parseAmount(std::string_view word, Amount& out) {
    Amount amount;
    if (size_t tilde = word.find('~'); tilde != word.npos) {
        Amount spread;
        // A spread below 1 keeps a drawn amount from changing its sign: 420~5% gives 399 to 441.
        if (!parseAmount(word.substr(tilde + 1), spread) || !(spread.value >= 0 && spread.value < 1)) return false;
        amount.spread = spread.value;
        word = word.substr(0, tilde);
    }
    if (int note = parseNote(word); note >= 0) {
        amount.value = noteFrequency(float(note));
        out = amount;
        return true;
    }
    if (word.starts_with('x')) amount.timesNote = true, word.remove_prefix(1);
    // What follows the last digit is the unit: 80ms splits into 80 and ms and becomes 0.08.
    size_t digits = word.find_last_of("0123456789.");
    std::string_view unit = digits == word.npos ? word : word.substr(digits + 1);
    double value = 0;
    if (!parseNumber(word.substr(0, word.size() - unit.size()), value) || !std::isfinite(value)) return false;
    if (unit == "ms")
        value /= 1000;
    else if (unit == "%")
        value /= 100;
    else if (unit != "" && unit != "s" && unit != "hz")
        return false;
    amount.value = float(value);
    out = amount;
    return true;
}
