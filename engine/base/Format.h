// Texts with values in them, the same on every machine: always a point, never the system's language.
#pragma once
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

// One value on its way into a text.
struct FormatArgument {
    enum Kind { Whole, Number, Single, Text } kind;
    union {
        int64_t whole;
        double number;
        std::string_view text;
    };
    template<class T>
        requires std::is_integral_v<T> || std::is_enum_v<T>
    FormatArgument(T v) : kind(Whole), whole(int64_t(v)) {}
    FormatArgument(double v) : kind(Number), number(v) {}
    FormatArgument(float v) : kind(Single), number(v) {}
    FormatArgument(std::string_view v) : kind(Text), text(v) {}
    FormatArgument(const std::string& v) : kind(Text), text(v) {}
    FormatArgument(const char* v) : kind(Text), text(v) {}
};

std::string formatArguments(std::string_view pattern, const FormatArgument* arguments, size_t count);

// format("{0} of {1:0.00}", a, b): "{}" takes the next value, "{n}" the n-th, both optionally with a number format.
// A place without a value stays as it stands.
// Takes its values as they come: where a library has std::format, which is found through strings, this one fits better.
template<std::convertible_to<std::string_view> Pattern, class... T>
std::string format(const Pattern& pattern, T&&... values) {
    if constexpr (sizeof...(T) == 0)
        return formatArguments(pattern, nullptr, 0);
    else {
        FormatArgument arguments[] = {values...};
        return formatArguments(pattern, arguments, sizeof...(T));
    }
}

// Number formats: none (the shortest text that reads back equal), "0", "00", "0.##", "0.00", "F2", "N0", "N2", "P0",
// "D2". Halves round away from zero. An unknown format gives the plain value.
std::string formatNumber(double value, std::string_view format = {});
std::string formatNumber(float value, std::string_view format = {});
std::string formatNumber(int64_t value, std::string_view format = {});
// The whole number in digits, without exponent, however large.
std::string formatPlain(double value);
// Reads a whole text as a number; false and untouched when it isn't one.
bool parseNumber(std::string_view text, double& out);
bool parseNumber(std::string_view text, int64_t& out);
