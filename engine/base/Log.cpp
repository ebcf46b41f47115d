#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>

namespace {
std::mutex lock;
LogListener listener = nullptr;
LogLevel printed = LogLevel::Info;
} // namespace

void log(LogLevel level, std::string_view text) {
    static const char* names[] = {"debug", "info", "warning", "error"};
    std::lock_guard guard(lock);
    if (level >= printed) std::fprintf(stderr, "%s: %.*s\n", names[int(level)], int(text.size()), text.data());
    if (listener) listener(level, text);
}
void logInfo(std::string_view text) { log(LogLevel::Info, text); }
void logWarning(std::string_view text) { log(LogLevel::Warning, text); }
void logError(std::string_view text) { log(LogLevel::Error, text); }
#ifndef RELEASE
void logDebug(std::string_view text) { log(LogLevel::Debug, text); }
#endif

void setLogListener(LogListener l) {
    std::lock_guard guard(lock);
    listener = l;
}
void setLogPrinted(LogLevel lowest) { printed = lowest; }
