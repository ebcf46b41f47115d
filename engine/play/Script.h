// A scripted play: what a person would do and see, one step a line.
//
//   tap Shop/Buy
//   until DepthTracker.CurrentDepth > 10 within 30
//   picture deep
#pragma once
#include <string>
#include <string_view>
#include <vector>

struct Word {
    std::string text;
    bool quoted = false;
    bool operator==(std::string_view other) const { return !quoted && text == other; }
};
using Words = std::vector<Word>;
Words wordsOf(std::string_view line);

struct PlayStep {
    std::string file;
    int line = 0;
    Words words;
    std::string text() const;
};

// Reads a play with all that it includes; false with the reason when a file is missing or includes itself.
bool readPlay(const std::string& path, std::vector<PlayStep>& steps, std::string& problem);
