/*
 * Turns doubles into short texts with a unit and reads such texts back. On the way out, withUnit
 * finds the power of 1000 and written rounds what remains; on the way in, TryParseCompactNumber
 * splits digits from unit and factorOf finds the power again. Both ways share the table in power
 * and one numbering of units: the named ones first, then letters. CompactNumberMath parses its
 * texts, reckons in doubles and formats the result.
 */
#include "game/core/numbers/UtilsNumber.h"

#include "engine/base/Format.h"
#include "engine/base/Maths.h"
#include "engine/base/Text.h"

namespace {
// The formatters branch here. From 999 up to 1000 withUnit still finds k = 0 and adds no unit, but
// keeps the decimals.
constexpr double minValueFormat = 999;
constexpr std::string_view units[] = {"", "K", "M", "B", "T"};
constexpr int namedUnits = 5, lastUnit = 102; // 1000^102 is the last power that a double holds

// 1000^k, each the nearest double, so that a power divided by itself is 1.
double power(int k) {
    static const auto powers = [] {
        std::array<double, lastUnit + 1> all;
        for (int i = 0; i <= lastUnit; i++) parseNumber("1e" + std::to_string(i * 3), all[size_t(i)]);
        return all;
    }();
    return k > lastUnit ? INFINITY : powers[size_t(k)];
}

// Counts as spreadsheet columns do: 0 is "a", 25 is "z", 26 is "aa". The - 1 is needed because "a"
// already stands for 0: 26 writes an "a", and 26 / 26 - 1 = 0 puts another before it.
std::string ToUnitString(int index) {
    std::string text;
    for (;; index = index / 26 - 1) {
        text.insert(text.begin(), char('a' + index % 26));
        if (index < 26) return text;
    }
}

// -1 for what isn't made of letters.
int FromUnitString(std::string_view unit) {
    int number = 0;
    for (char letter : unit) {
        if (letter < 'a' || letter > 'z') return -1;
        // Undoes ToUnitString: "aa" gives 1 * 26 + 1, less 1, so 26. The cap keeps long words from
        // overflowing the int and lies far above lastUnit, so power makes them infinite.
        number = std::min(number * 26 + letter - 'a' + 1, 10'000);
    }
    return number - 1;
}

// Returns 0 for an unknown unit, which TryParseCompactNumber takes as failure. The named units
// have to be compared before lower wipes out the difference between "K" and "k".
double factorOf(std::string_view unit) {
    for (int k = 1; k < namedUnits; k++)
        if (unit == units[k]) return power(k);
    int index = FromUnitString(lower(unit));
    return index < 0 ? 0 : power(index + namedUnits);
}

double rounded(double value, int decimalDigits) {
    double scale = std::pow(10.0, std::clamp(decimalDigits, 0, 15));
    // Halves go to the even neighbour: 2.5 without decimals becomes 2.
    return roundEven(value * scale) / scale;
}
std::string written(double value, int decimalDigits) {
    return formatNumber(rounded(value, decimalDigits), "0." + std::string(size_t(std::max(decimalDigits, 0)), '#'));
}

std::string withUnit(double value, int decimalDigits) {
    // 1,500 gives k = 1, so 1.5 and "K"; 10^15 gives k = 5, the first after the named units, so 1
    // and "a".
    int k = 0;
    while (k < lastUnit && value >= power(k + 1)) k++;
    return written(value / power(k), decimalDigits) +
           (k < namedUnits ? std::string(units[k]) : ToUnitString(k - namedUnits));
}

// "1,234.5" as "1.234,5"
std::string pointsAndCommas(std::string text) {
    // Both signs are swapped in one pass; two replacements in a row would turn the first ones
    // back.
    for (char& c : text) c = c == ',' ? '.' : c == '.' ? ',' : c;
    return text;
}

bool parse(std::string_view text, double& number) {
    text = trim(text);
    // A plus in front is dropped, but not from "+-5", which would otherwise be handed on as "-5".
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    return parseNumber(text, number);
}
} // namespace

std::string UtilsNumber::Format(double value) { return Format(value, 2); }
std::string UtilsNumber::Format(double value, int decimalDigits) {
    // Negative values lie below the limit too, so they are written whole and without a unit.
    return value < minValueFormat ? written(value, 0) : withUnit(value, decimalDigits);
}
std::string UtilsNumber::FormatPoint(double value, int decimalDigits) {
    return value < minValueFormat ? written(value, decimalDigits) : withUnit(value, decimalDigits);
}
std::string UtilsNumber::FormatPoint_CompactRounded(double value, int decimalDigits) {
    return value < minValueFormat ? FormatWithSeparator(rounded(value, 0)) : withUnit(value, decimalDigits);
}

std::string UtilsNumber::FormatPricePoint(int value) { return pointsAndCommas(formatNumber(int64_t(value), "N0")); }
std::string UtilsNumber::FormatWithSeparator(double value) { return FormatWithSeparator(value, 0); }
std::string UtilsNumber::FormatWithSeparator(double value, int decimalDigits) {
    return pointsAndCommas(formatNumber(value, "N" + std::to_string(std::clamp(decimalDigits, 0, 9))));
}

bool UtilsNumber::TryParseCompactNumber(std::string_view val, double& number) {
    val = trim(val);
    // Bytes from 0x80 on, as in UTF-8 text, count as letters and so land in the unit, not among
    // the digits. "1e5" fails, since its unit would be "e5".
    auto isLetter = [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || uint8_t(c) >= 0x80; };
    size_t letter = size_t(std::ranges::find_if(val, isLetter) - val.begin());
    const double factor = letter == val.size() ? 1 : factorOf(val.substr(letter));
    double digits;
    if (factor == 0 || !parse(val.substr(0, letter), digits)) return false;
    // A 0 with a unit beyond lastUnit would otherwise be infinity times 0, which is NaN.
    number = digits == 0 ? 0 : factor * digits;
    return true;
}
double UtilsNumber::ParseCompactNumber(std::string_view val) {
    double number = 0;
    TryParseCompactNumber(val, number);
    return number;
}
float UtilsNumber::ParseCompactNumberFloat(std::string_view val) { return float(ParseCompactNumber(val)); }

using UtilsNumber::Format, UtilsNumber::ParseCompactNumber;

std::string CompactNumberMath::Add(std::string_view a, std::string_view b) {
    // What the text can't show is lost for the next sum: "1K" and "1" make 1,001, which is written
    // as "1K" again.
    return Format(ParseCompactNumber(a) + ParseCompactNumber(b));
}
std::string CompactNumberMath::Subtract(std::string_view a, std::string_view b) {
    return Format(std::max(ParseCompactNumber(a) - ParseCompactNumber(b), 0.0));
}
std::string CompactNumberMath::Multiply(std::string_view a, float multiplier) {
    return Format(ParseCompactNumber(a) * multiplier);
}
std::string CompactNumberMath::Divide(std::string_view a, float divisor) {
    return divisor == 0 ? "0" : Format(ParseCompactNumber(a) / divisor);
}
bool CompactNumberMath::GreaterThan(std::string_view a, std::string_view b) {
    return ParseCompactNumber(a) > ParseCompactNumber(b);
}
