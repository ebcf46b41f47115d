// The program as a whole: how it starts, pauses and ends, and what it knows about where it runs.
#pragma once
#include <functional>
#include <string>

#include "engine/base/Event.h"

namespace Application {
extern const char* const name;
extern const char* const version;
extern const char* const packageId;
// For what can be made again at any time, such as finished pictures.
std::string cacheFolder();

extern Event<bool> paused; // in the background: true
extern Event<bool> focused;
extern Event<> quitting;
extern Event<> ended; // all scenes are gone: nothing will change any more

void setPaused(bool paused);
void setFocused(bool focused);
bool isPaused();

// Asks for the end; the frame that runs comes to its own.
void quit();
bool quitAsked();
// Quit hooks, then the end of all scenes.
void end();

// Hands work to the main thread, from any other; it runs at the start of the next frame.
void post(std::function<void()> action);
void runPosted();

// Work at the start of the program, from a static object: objects made before the first scene survive scene changes.
enum class Start { BeforeFirstScene, AfterFirstScene };
struct StartHook {
    StartHook(Start when, void (*run)(), int order = 0);
};
// Opens the first scene; its hooks run inside the call.
void begin(const std::string& firstScene);

// Opens a web page, http or https only; windowless runs log the address.
void openAddress(const std::string& url);
void setOpener(void (*open)(const std::string& url));
} // namespace Application
