// Catches what is logged while it lives, so that a test can look at it.
#pragma once
#include "engine/base/Log.h"

class Logged {
public:
    Logged() {
        text().clear();
        setLogPrinted(LogLevel(9));
        setLogListener([](LogLevel level, std::string_view line) {
            if (level == LogLevel::Error) text() += std::string(line) + "\n";
        });
    }
    ~Logged() {
        setLogListener(nullptr);
        setLogPrinted(LogLevel::Info);
    }
    std::string errors() const { return text(); }

private:
    static std::string& text() {
        static std::string all;
        return all;
    }
};
