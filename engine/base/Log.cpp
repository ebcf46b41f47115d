/*
 * Prints a line to standard error if its level reaches the threshold, then hands it to the
 * listener whatever its level. One lock covers both steps, so lines from several threads come one
 * at a time.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>

namespace {
// Recursive, because a listener may log during its own call, on the thread that already holds the
// lock.
std::recursive_mutex lock;
LogListener listener = nullptr;
bool telling = false;
LogLevel printed = LogLevel::Info;
} // namespace

void log(LogLevel level, std::string_view text) {
    static const char* names[] = {"debug", "info", "warning", "error"};
    std::lock_guard guard(lock);
    if (level >= printed) std::fprintf(stderr, "%s: %.*s\n", names[int(level)], int(text.size()), text.data());
    if (!listener || telling) return; // what a listener logs itself is only printed
    telling = true;
    struct Told {
        // Clears the flag even when the listener throws.
        ~Told() { telling = false; }
    } told;
    listener(level, text);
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
