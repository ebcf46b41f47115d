// Reads the project's relaxed JSON: comments, bare words, no commas needed at line ends, tables. Plain JSON is fine
// too.
#pragma once
#include "engine/describe/Value.h"

struct Problem {
    Place place;
    std::string text;
    std::string line() const; // "popups/buy_pet:3:12: unknown field ..."
};
using Problems = std::vector<Problem>;

// A content file: the entries of one map, or a single value in brackets. Reads on after a mistake, to name them all.
Value readContent(std::string_view text, const std::string& fileName, Problems& problems);

// What others send: strict JSON, limited in depth. False, with the place and the reason, when it is anything else.
bool readJson(std::string_view text, Value& out, std::string* reason = nullptr);
// Numbers in their shortest form; `indent` gives each entry a line of its own, two blanks deeper.
std::string writeJson(const Value& value, bool indent = false);
