// What the log server is told: names and values in turn, {"world_id", 3, "won", true}. Each value remembers its type.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Format.h"
#include "engine/describe/ClassInfo.h"

class LogValue {
public:
    LogValue(std::nullptr_t) : type('0') {}
    LogValue(const char* text) : LogValue(std::string_view(text)) {}
    LogValue(std::string_view text) : type(0), text(text) {}
    LogValue(const std::string& text) : LogValue(std::string_view(text)) {}
    LogValue(int v) : type('i'), text(plain(v)) {}
    LogValue(int64_t v) : type('l'), text(plain(v)) {}
    LogValue(float v) : type('f'), text(plain(v)) {}
    LogValue(double v) : type('d'), text(plain(v)) {}
    template<std::same_as<bool> B> LogValue(B v) : type('b'), text(plain(v)) {} // of pointers, nothing becomes a bool
    template<class E>
        requires std::is_enum_v<E>
    LogValue(E v) : LogValue(enumInfo((E*)nullptr).text(int64_t(v))) {}

    LogValue(const std::vector<int>& v) : LogValue('I', v) {}
    LogValue(const std::vector<int64_t>& v) : LogValue('L', v) {}
    LogValue(const std::vector<float>& v) : LogValue('F', v) {}
    LogValue(const std::vector<double>& v) : LogValue('D', v) {}
    LogValue(const std::vector<bool>& v) : LogValue('B', v) {}
    LogValue(const std::vector<std::string>& v) : LogValue('S', v) {}

    bool isNull() const { return type == '0'; }
    bool isWhole() const { return type == 'i' || type == 'l'; }
    bool isFraction() const { return type == 'f' || type == 'd'; }
    const std::string& asText() const { return text; }
    // As it stands in a query: "_i5", "_bTrue", "_Sred;dark%20blue", "dark%20blue".
    std::string written() const;

private:
    template<class T> LogValue(char type, const std::vector<T>& values) : type(type) {
        for (const T& value : values) elements.push_back(plain(value));
    }
    static std::string plain(const std::string& v) { return v; }
    static std::string plain(bool v) { return v ? "True" : "False"; }
    static std::string plain(int v) { return formatNumber(int64_t(v)); }
    template<class T> static std::string plain(T v) { return formatNumber(v); }

    char type; // the letter that the server knows it by; 0 for texts
    std::string text;
    std::vector<std::string> elements;
};

using LogValues = std::vector<LogValue>;

// "world_id=_i3&won=_bTrue": a name that comes again replaces its first value. None, after a logged error, when the
// list is odd or holds a null.
std::optional<std::string> writeQuery(const LogValues& keyValues);
