// The game's log: one line an event, on standard error and to whoever listens.
#pragma once
#include <string>
#include <string_view>

enum class LogLevel { Debug, Info, Warning, Error };

void log(LogLevel level, std::string_view text);
void logInfo(std::string_view text);
void logWarning(std::string_view text);
void logError(std::string_view text);
#ifdef RELEASE
inline void logDebug(std::string_view) {}
#else
void logDebug(std::string_view text);
#endif

// Everything logged from now on also goes to `listener` (from any thread, one call at a time); none takes it away.
using LogListener = void (*)(LogLevel, std::string_view);
void setLogListener(LogListener listener);
// Lines below this level are not printed; listeners still get them.
void setLogPrinted(LogLevel lowest);
