/*
 * Turns numbers and identifiers into display text, and wraps integers into a range. Both
 * shorthands work on the magnitude, through withUnit and FormatValue, and put the sign back at the
 * end.
 */
#include "game/toolkit/extensions/Numbers.h"

#include "engine/base/Format.h"
#include "engine/base/Maths.h"

namespace Jorrin::JorrinFramework::ExtensionMethods {

namespace {

// Values within 0.0001 of a whole number lose their decimals. Otherwise zeros are trimmed only
// behind a point: "1.50" becomes "1.5" and "2.00" becomes "2", but "120" keeps its zero.
std::string FormatValue(double v, int decimalPlaces) {
    double whole = roundEven(v);
    if (std::abs(v - whole) < 0.0001) return formatPlain(whole);
    std::string text = formatNumber(v, "F" + std::to_string(std::clamp(decimalPlaces, 0, 15)));
    if (text.find('.') != text.npos) text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.')) text.pop_back();
    return text;
}

// Empty below a thousand.
std::string withUnit(double size, int decimalPlaces) {
    // The largest unit must come first, as the first that fits is taken: 1500 passes T, B and M
    // and becomes "1.5K".
    for (auto [least, unit] : {std::pair(1e12, 'T'), {1e9, 'B'}, {1e6, 'M'}, {1e3, 'K'}})
        if (size >= least) return FormatValue(size / least, decimalPlaces) + unit;
    return {};
}

// Works from the right, so insertions do not shift the places still to come. The sign is not
// counted as a digit: "-123" stays, "-1234567" becomes "-1,234,567".
std::string separated(std::string digits) {
    size_t first = digits.starts_with('-') ? 1 : 0;
    for (size_t at = digits.size(); at > first + 3;) digits.insert(at -= 3, ",");
    return digits;
}

bool isUpper(char c) { return c >= 'A' && c <= 'Z'; }
bool isBlank(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }

} // namespace

std::string NumberShortHandExtensions::ToShorthand(int64_t n, int decimalPlaces) {
    std::string text = withUnit(std::abs(double(n)), decimalPlaces);
    if (text.empty()) return std::to_string(n);
    return n < 0 ? "-" + text : text;
}

std::string NumberShortHandExtensions::ToShorthand(double n, int decimalPlaces) {
    std::string text = withUnit(std::abs(n), decimalPlaces);
    if (text.empty()) text = FormatValue(std::abs(n), decimalPlaces);
    return n < 0 ? "-" + text : text;
}

std::string StringExtensions::SeparateNumberWithComma(int64_t n) { return separated(std::to_string(n)); }
std::string StringExtensions::SeparateNumberWithComma(double n) { return separated(formatNumber(n, "F0")); }

std::string StringExtensions::SeparateTextByUpperCase(std::string_view camelCase) {
    std::string words;
    for (size_t i = 0; i < camelCase.size(); i++) {
        char c = camelCase[i], before = i ? camelCase[i - 1] : ' ',
             next = i + 1 < camelCase.size() ? camelCase[i + 1] : 'A';
        // A capital also begins a word when a small letter follows a run of capitals: "HTMLParser"
        // gives "HTML Parser". The end counts as a capital, so "gumUI" gives "Gum UI".
        bool beginsWord = !isUpper(before) || (!isUpper(next) && !isBlank(next));
        if (isUpper(c) && !isBlank(before) && beginsWord) words += ' ';
        words += c;
    }
    if (!words.empty() && words[0] >= 'a' && words[0] <= 'z') words[0] = char(words[0] - 'a' + 'A');
    return words;
}

int64_t IntExtensions::WrapValue(int64_t value, int64_t minIncluded, int64_t maxIncluded) {
    if (maxIncluded <= minIncluded) return minIncluded;
    int64_t range = maxIncluded - minIncluded + 1;
    // The remainder of a negative number is negative in C++, hence the added range: in 0 to 4, -1
    // gives -1, then 4, and 5 gives 0.
    return minIncluded + ((value - minIncluded) % range + range) % range;
}

} // namespace Jorrin::JorrinFramework::ExtensionMethods
