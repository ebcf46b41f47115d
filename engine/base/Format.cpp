/*
 * Writes numbers by formats such as "F2", "N0" or "0.0#", reads them strictly, and fills the
 * places of text patterns. parseStyle() turns a format into a NumberStyle, the number becomes a
 * row of decimal digits, and write() rounds these and sets the signs around them. Because rounding
 * works on written digits, binary fractions don't disturb it. A format that isn't understood gives
 * the number in its plain form.
 */
#include "engine/base/Format.h"

#include <charconv>
#include <cmath>
#include <cstdlib>

namespace {

// A number as it is written: digits d1 d2 ... with the point after the first `whole` of them.
struct Digits {
    // The point may lie outside the digits: 1500 is "15" with whole 4, and 0.05 is "5" with whole
    // -1. at() gives the zeros between.
    std::string digits;
    int whole = 0;
    bool negative = false;

    // Halves move away from zero.
    void roundTo(int decimals) {
        // 2.675 to two decimals has whole 1, so three digits are kept, and the 5 behind them makes
        // 268. When `kept` is negative, the first dropped place is a zero and nothing moves up.
        int kept = whole + decimals;
        if (kept >= int(digits.size())) return;
        bool up = kept >= 0 && digits[kept] >= '5';
        digits.resize(std::max(kept, 0));
        if (!up) return;
        int last = kept - 1;
        while (last >= 0 && digits[last] == '9') digits[last--] = '0';
        // All nines need a new digit in front: 9.99 to one decimal becomes "100" with whole 2,
        // which is 10.0.
        if (last >= 0)
            digits[last]++;
        else
            digits.insert(0, 1, '1'), whole++;
    }

    char at(int place) const { return place >= 0 && place < int(digits.size()) ? digits[place] : '0'; }
};

struct NumberStyle {
    int wholeDigits = 1; // at least
    int leastDecimals = 0;
    int mostDecimals = 0;
    bool grouped = false;
    bool percent = false;
};

std::string write(Digits number, const NumberStyle& style) {
    // Moving the point by two places multiplies by 100 without an error. Zero stays out, or it
    // would be written as "000%".
    if (style.percent && number.digits != "0") number.whole += 2;
    number.roundTo(style.mostDecimals);
    int whole = std::max(number.whole, style.wholeDigits);
    // Optional decimals go when they end in zeros: 1.999 by "0.##" rounds to "200" with whole 1
    // and is written as "2".
    int decimals = std::clamp(int(number.digits.size()) - number.whole, style.leastDecimals, style.mostDecimals);
    while (decimals > style.leastDecimals && number.at(number.whole + decimals - 1) == '0') decimals--;

    std::string text;
    // Tested after rounding, so -0.004 by "F2" is "0.00" without a minus.
    if (number.negative && number.digits.find_first_not_of('0') != std::string::npos) text += '-';
    for (int left = whole; left > 0; left--) {
        text += number.at(number.whole - left);
        // The comma follows a digit that has a multiple of three behind it: 1234567 gets one at
        // left 7 and left 4.
        if (style.grouped && left > 1 && left % 3 == 1) text += ',';
    }
    if (decimals > 0) text += '.';
    for (int i = 0; i < decimals; i++) text += number.at(number.whole + i);
    if (style.percent) text += '%';
    return text;
}

bool parseStyle(std::string_view format, NumberStyle& style) {
    if (format.empty()) return false;
    if (char kind = format[0]; kind == 'F' || kind == 'N' || kind == 'P' || kind == 'D') {
        // Counts for a letter without a digit: "F" is "F2", and "D" is "D1".
        int count = kind == 'D' ? 1 : 2;
        if (format.size() > 2 || (format.size() == 2 && (format[1] < '0' || format[1] > '9'))) return false;
        if (format.size() == 2) count = format[1] - '0';
        if (kind == 'D')
            style.wholeDigits = count;
        else
            style.leastDecimals = style.mostDecimals = count;
        style.grouped = kind == 'N' || kind == 'P';
        style.percent = kind == 'P';
        return true;
    }
    // Otherwise zeros, then perhaps a point, more zeros and last the optional '#': "00.0##" asks
    // for two whole digits and one to three decimals.
    size_t point = std::min(format.find('.'), format.size());
    std::string_view whole = format.substr(0, point), decimals = format.substr(point);
    if (whole.empty() || whole.find_first_not_of('0') != whole.npos) return false;
    if (!decimals.empty()) decimals.remove_prefix(1);
    size_t fixed = std::min(decimals.find('#'), decimals.size());
    if (decimals.substr(0, fixed).find_first_not_of('0') != decimals.npos) return false;
    if (decimals.substr(fixed).find_first_not_of('#') != decimals.npos) return false;
    style = {.wholeDigits = int(whole.size()), .leastDecimals = int(fixed), .mostDecimals = int(decimals.size())};
    return true;
}

template<class T> std::string shortest(T value) {
    char text[32];
    // Exponents only where zeros would fill the line.
    double size = std::abs(double(value));
    // NaN and infinity fail these comparisons and are written as words.
    auto form = size == 0 || (size >= 1e-4 && size < 1e16) ? std::chars_format::fixed : std::chars_format::scientific;
    return {text, std::to_chars(text, std::end(text), value, form).ptr};
}

// The shortest digits that read back equal, so that 2.675 rounds as it is read.
template<class T> Digits digitsOf(T value) {
    // The scientific form has one digit before its point, so `whole` is the exponent plus 1: 1500
    // comes as "1.5e+03" and gives 4.
    char text[32];
    const char* end = std::to_chars(text, std::end(text), value, std::chars_format::scientific).ptr;
    Digits result;
    const char* c = text;
    if (*c == '-') result.negative = true, c++;
    for (; *c != 'e'; c++)
        if (*c != '.') result.digits += *c;
    // from_chars reads a minus but no plus, so the plus is stepped over.
    c += c[1] == '+' ? 2 : 1;
    std::from_chars(c, end, result.whole);
    result.whole++;
    return result;
}

template<class T> std::string formatReal(T value, std::string_view format) {
    NumberStyle style;
    // Infinity and NaN must not reach digitsOf(), which searches for an 'e' that their words lack.
    // "D" is for whole numbers.
    if (!std::isfinite(value) || format.starts_with('D') || !parseStyle(format, style)) return shortest(value);
    return write(digitsOf(value), style);
}

std::string formatArgument(const FormatArgument& argument, std::string_view format) {
    switch (argument.kind) {
    case FormatArgument::Whole: return formatNumber(argument.whole, format);
    case FormatArgument::Number: return formatNumber(argument.number, format);
    // Back to float, or 0.1f would show the digits of its double, 0.10000000149011612.
    case FormatArgument::Single: return formatNumber(float(argument.number), format);
    case FormatArgument::Text: break;
    }
    return std::string(argument.text);
}

template<class T> bool parseWhole(std::string_view text, T& out) {
    T value;
    const char *begin = text.data(), *end = begin + text.size();
    if constexpr (requires { std::from_chars(begin, end, value); }) {
        // The text has to be used up, so "12px" is no number; out keeps its value on failure.
        if (auto [last, error] = std::from_chars(begin, end, value); error != std::errc() || last != end) return false;
    } else { // some libraries read no real numbers; strtod passes over spaces and takes hexadecimal digits
        if (text.empty() || text.find_first_not_of("-.0123456789eE+") != text.npos || text[0] == '+') return false;
        // strtod needs a terminator, which a string_view doesn't promise.
        const std::string copy(text);
        char* last;
        value = std::strtod(copy.c_str(), &last);
        if (last != copy.c_str() + copy.size()) return false;
    }
    out = value;
    return true;
}

} // namespace

std::string formatNumber(double value, std::string_view format) { return formatReal(value, format); }
std::string formatNumber(float value, std::string_view format) { return formatReal(value, format); }

std::string formatNumber(int64_t value, std::string_view format) {
    std::string plain = std::to_string(value);
    NumberStyle style;
    if (!parseStyle(format, style)) return plain;
    bool negative = value < 0;
    // Cutting the minus off the text avoids negating the value, which would overflow for the
    // smallest int64_t.
    std::string digits = plain.substr(negative);
    return write({digits, int(digits.size()), negative}, style);
}

// Rounded to a whole number, with neither commas nor exponent: 2.5 gives "3", and 1e20 is written
// out with its zeros.
std::string formatPlain(double value) { return formatReal(value, "F0"); }

bool parseNumber(std::string_view text, double& out) {
    double value;
    // Words like "nan" and "infinity" are texts, not numbers.
    if (!parseWhole(text, value) || !std::isfinite(value)) return false;
    out = value;
    return true;
}
bool parseNumber(std::string_view text, int64_t& out) { return parseWhole(text, out); }

// "{}" takes the next argument and "{1:F2}" the one with that index, counted from 0; numbered
// places don't move `next`.
std::string formatArguments(std::string_view pattern, const FormatArgument* arguments, size_t count) {
    std::string text;
    size_t next = 0;
    while (!pattern.empty()) {
        size_t open = std::min(pattern.find('{'), pattern.size());
        text += pattern.substr(0, open);
        pattern.remove_prefix(open);
        size_t close = pattern.find('}');
        // No place is left, or a brace stays open; the rest is added as it stands.
        if (close == pattern.npos) break;

        std::string_view place = pattern.substr(1, close - 1);
        size_t colon = std::min(place.find(':'), place.size());
        std::string_view number = place.substr(0, colon);
        size_t index = next;
        if (number.empty() ? index < count : parseWhole(number, index) && index < count) {
            text += formatArgument(arguments[index], place.substr(std::min(colon + 1, place.size())));
            if (number.empty()) next++;
            pattern.remove_prefix(close + 1);
        } else {
            // Not a place that can be filled, such as "{name}" or an index beyond the count: the
            // brace stays as text, and the search goes on right behind it.
            text += '{';
            pattern.remove_prefix(1);
        }
    }
    return text += pattern;
}
