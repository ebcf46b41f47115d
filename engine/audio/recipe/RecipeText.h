// The ground both audio languages stand on: lines of phrases, and numbers with units.
#pragma once
#include <string>
#include <string_view>
#include <vector>

// A content file with a sound's recipe or a piece of music.
class RecipeFile {
public:
    explicit RecipeFile(const std::string& address);
    RecipeFile(const std::string& name, std::string text);

    const std::string& text() const { return text_; }
    void complain(int line, std::string problem) const;

private:
    const std::string* name; // lives as long as the process, as places of problems want it
    std::string text_;
};

// "sine 420 > 760 in 50ms, fade 80ms" is two phrases; `#` starts a comment.
struct RecipeLine {
    int number;
    std::vector<std::vector<std::string_view>> phrases;
};
std::vector<RecipeLine> readLines(const RecipeFile& file);

// A number that may differ a little each time it is drawn: "80ms", "-6", "40%", "420~5%", "g#5" (in Hz) or "x2" (times
// the note that is played).
struct Amount {
    float value = 0;
    float spread = 0; // share of the value, to either side
    bool timesNote = false;
};
bool parseAmount(std::string_view word, Amount& out);
// "c4" is 60; -1 when the word is no note.
int parseNote(std::string_view word);
float noteFrequency(float note);

inline float decibels(float db) { return std::pow(10.f, db / 20); }
