/*
 * Splits one line of text into words when it is built, then hands them out from left to right
 * through a single position, next. A number that is missing or out of range doesn't stop the
 * reading: the caller gets a usable value, and the message goes to the caller's list.
 */
#include "engine/render/model/making/WordLine.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Text.h"

WordLine::WordLine(std::string_view file, int number, std::string_view text, std::vector<std::string>& errors)
    : file(file), line(number), errors(errors) {
    text = text.substr(0, text.find("//"));
    constexpr std::string_view blanks = " \t\r";
    for (size_t at = text.find_first_not_of(blanks); at != text.npos;) {
        // After the last word find_first_of gives npos; cut down to the size, it makes the next
        // search fail and ends the loop.
        size_t end = std::min(text.find_first_of(blanks, at), text.size());
        words.emplace_back(text.substr(at, end - at));
        at = text.find_first_not_of(blanks, end);
    }
}

const std::string& WordLine::peek() const {
    static const std::string none;
    return isDone() ? none : words[next];
}

std::string WordLine::word() { return isDone() ? "" : words[next++]; }

std::string WordLine::whole() const {
    std::string all;
    for (const std::string& word : words) (all += word) += ' ';
    return all;
}

bool WordLine::takeNumber(float& value) {
    double read;
    if (isDone() || !parseNumber(std::string_view(words[next]), read)) return false;
    // Written as a negation so that NaN, which fails every comparison, is caught too. The word
    // still counts as taken, with value 0.
    if (!(std::abs(read) < 1e5)) {
        error(format("{} is out of range", words[next]));
        read = 0;
    }
    value = float(read);
    next++;
    return true;
}

float WordLine::number(float fallback, float least, float most) {
    float value = fallback;
    // The message quotes the word before, so one must have been taken already.
    if (!takeNumber(value)) error(format("\"{}\" needs a number", words[next - 1]));
    return std::clamp(value, least, most);
}

vec3 WordLine::vector() {
    // Kept before the numbers move next on.
    const std::string& owner = words[next - 1];
    vec3 value(0);
    if (!takeNumber(value.x) || !takeNumber(value.y) || !takeNumber(value.z))
        error(format("\"{}\" needs three numbers", owner));
    return value;
}

void WordLine::error(std::string_view what) { errors.push_back(format("{}:{}: {}", file, line, what)); }

void WordLine::unknown(std::string_view word, std::span<const std::string> known) {
    std::string near = nearestWord(word, known);
    std::string hint = near.empty() ? "" : format(", did you mean \"{}\"?", near);
    error(format("unknown word \"{}\"{}", word, hint));
}
