// One line of a model or clip file: words and numbers, taken from left to right. Mistakes go to a list, each with file,
// line and the nearest right word.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

class WordLine {
public:
    WordLine(std::string_view file, int number, std::string_view text, std::vector<std::string>& errors);

    // Calls use(line) for every line that says something.
    template<class F>
    static void each(std::string_view file, std::string_view text, std::vector<std::string>& errors, F&& use) {
        for (int number = 1; !text.empty(); number++) {
            size_t end = std::min(text.find('\n'), text.size());
            WordLine line(file, number, text.substr(0, end), errors);
            text.remove_prefix(std::min(end + 1, text.size()));
            if (!line.isDone()) use(line);
        }
    }

    bool isDone() const { return next == words.size(); }
    size_t left() const { return words.size() - next; }
    const std::string& peek() const; // the next word; empty at the end
    std::string word();              // takes it
    std::string whole() const;       // all words, with single blanks

    bool takeNumber(float& value);                                        // only if one is next
    float number(float fallback, float least = -1e5f, float most = 1e5f); // complains when there is none
    vec3 vector();

    void error(std::string_view what);
    void unknown(std::string_view word, std::span<const std::string> known);

private:
    std::string_view file;
    int line;
    std::vector<std::string> words;
    size_t next = 0;
    std::vector<std::string>& errors;
};

// Those that a table knows, for WordLine::unknown.
template<class Map> std::vector<std::string> wordsOf(const Map& table) {
    std::vector<std::string> words;
    for (const auto& [word, meaning] : table) words.push_back(word);
    return words;
}
