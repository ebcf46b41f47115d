// Numbers and words as the gum minigame shows them.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace Jorrin::JorrinFramework::ExtensionMethods {

inline namespace NumberShortHandExtensions {
// "999", "1.5K", "1.2M", "3B", "1000T": trailing zeros go.
std::string ToShorthand(int64_t n, int decimalPlaces);
std::string ToShorthand(double n, int decimalPlaces); // below 1000 with decimals too
inline std::string ToShorthand(int n, int decimalPlaces) { return ToShorthand(int64_t(n), decimalPlaces); }
} // namespace NumberShortHandExtensions

inline namespace StringExtensions {
std::string SeparateNumberWithComma(int64_t n); // "1,234,567"
inline std::string SeparateNumberWithComma(int n) { return SeparateNumberWithComma(int64_t(n)); }
std::string SeparateNumberWithComma(double n); // rounded

// Given, and not called by the game yet
std::string SeparateTextByUpperCase(std::string_view camelCase); // "Camel Case"
} // namespace StringExtensions

inline namespace IntExtensions {
// Given, and not called by the game yet
// Goes on at the other end of a range, both ends included; a range without numbers gives its lower end.
int64_t WrapValue(int64_t value, int64_t minIncluded, int64_t maxIncluded);
} // namespace IntExtensions

} // namespace Jorrin::JorrinFramework::ExtensionMethods
