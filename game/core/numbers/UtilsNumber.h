// Compact numbers, as players and tables read them: "1.5K", "20M", "3T", then "1a" for 10^15, "1b" ... "1z", "1aa" ...
#pragma once
#include <string>
#include <string_view>

namespace UtilsNumber {
std::string Format(double value); // at most two decimals; below 999 a whole number
std::string Format(double value, int decimalDigits);
std::string FormatPoint(double value, int decimalDigits); // below 999 with decimals too
std::string FormatPoint_CompactRounded(double value, int decimalDigits);

// Whole numbers in groups of three: 1.234.567. Decimals follow a comma.
std::string FormatWithSeparator(double value);
std::string FormatWithSeparator(double value, int decimalDigits);

// 0 for texts that are no number. "K", "M", "B" and "T" count in capitals only: "k" is one of the letters, 10^45.
double ParseCompactNumber(std::string_view val);
bool TryParseCompactNumber(std::string_view val, double& number); // false, and nothing written, for those

// Given, and not called by the game yet
std::string FormatPricePoint(int value); // with separators, too
float ParseCompactNumberFloat(std::string_view val);
} // namespace UtilsNumber

// Arithmetic with compact numbers.
namespace CompactNumberMath {
// Given, and not called by the game yet
std::string Add(std::string_view a, std::string_view b);
std::string Subtract(std::string_view a, std::string_view b); // 0 at least
std::string Multiply(std::string_view a, float multiplier);
std::string Divide(std::string_view a, float divisor); // by 0: 0
bool GreaterThan(std::string_view a, std::string_view b);
} // namespace CompactNumberMath
