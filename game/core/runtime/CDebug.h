// Log lines with a coloured text or header. Release builds keep only those that end in `Always`.
//
//   CDebug::Log("Ads", "no video is ready");      [Ads] no video is ready
//   CDebug::Log<AudioManager>("muted");           [AudioManager] muted
//   CDebug::LogCaller();                          [Caller] Shop.cpp:41 :: Buy
//
// Given, and not called by the game yet
#pragma once
#include <source_location>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/base/TypeName.h"

namespace CDebug {
// Colours the whole text. It only builds the line; the functions made by the macro below pass it
// to the log.
std::string Message(FormatArgument message, Color color);
// Colours the header alone, inside its brackets; the message follows as it is.
std::string Message(std::string_view header, FormatArgument message, Color headerColor);
// Folder, return type, class and parameters are dropped, so that the line stays short.
std::string Caller(const std::source_location& caller, Color color);

#ifdef RELEASE
// The log calls are then discarded at compile time, and the text isn't built. The arguments are
// still evaluated where the function is called, so costly ones keep their cost.
constexpr bool writes = false;
#else
constexpr bool writes = true;
#endif

// Makes the functions of one level, with `log` as the place where their lines go. The caller's
// place is a default argument because current() is then evaluated where the function is called;
// inside the body it would name the function itself. A wrapper round these has to take and pass on
// a source_location for the same reason. Within the macro a // comment would swallow the lines
// after it, as each ends in a backslash.
#define CDEBUG_LEVEL(Name, log)                                                                                        \
    inline void Name(FormatArgument message, Color color = {}) {                                                       \
        if constexpr (writes) log(Message(message, color));                                                            \
    }                                                                                                                  \
    inline void Name(std::string_view header, FormatArgument message, Color headerColor = {}) {                        \
        if constexpr (writes) log(Message(header, message, headerColor));                                              \
    }                                                                                                                  \
    template<class T> void Name(FormatArgument message, Color headerColor = {}) {                                      \
        if constexpr (writes) log(Message(typeName<T>(), message, headerColor));                                       \
    }                                                                                                                  \
    inline void Name##CallerAlways(Color color = {}, std::source_location caller = std::source_location::current()) {  \
        log(Caller(caller, color));                                                                                    \
    }                                                                                                                  \
    inline void Name##Caller(Color color = {}, std::source_location caller = std::source_location::current()) {        \
        if constexpr (writes) log(Caller(caller, color));                                                              \
    }
// Gives Log, LogCaller and LogCallerAlways, which all write through logInfo.
CDEBUG_LEVEL(Log, logInfo)
CDEBUG_LEVEL(LogWarning, logWarning)
CDEBUG_LEVEL(LogError, logError)
#undef CDEBUG_LEVEL
} // namespace CDebug
