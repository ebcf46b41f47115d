/*
 * Keeps the state of the program and leads it through start, pauses and end. begin() runs the
 * hooks that static objects have registered, before and after the first scene. While it runs,
 * changes of pause and focus go to components and then to listeners, and posted work waits for
 * runPosted(). quit() only sets a mark; the taking down happens in end().
 */
#include "engine/scene/Application.h"

#include <algorithm>
#include <cstdlib>
#include <mutex>

#include "engine/base/Log.h"
#include "engine/scene/Asset.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"

const char* const Application::name = "Wobbleyard";
const char* const Application::version = "1.1";
const char* const Application::packageId = "com.wobbleyard.game";
Event<bool> Application::paused, Application::focused;
Event<> Application::quitting, Application::ended;

namespace {
bool pausedNow = false, focusedNow = true, ending = false;
std::mutex postLock;
std::vector<std::function<void()>> posted;
void (*opener)(const std::string&) = nullptr;

struct Hook {
    Application::Start when;
    int order;
    void (*run)();
};
// Made at first use, because a StartHook may register before this file's own static objects are
// ready.
std::vector<Hook>& hooks() {
    static std::vector<Hook> list;
    return list;
}

void runHooks(Application::Start when) {
    for (const Hook& hook : hooks())
        if (hook.when == when) guarded("a start-up hook", hook.run);
}
} // namespace

// An unset or empty XDG_CACHE_HOME leads to .cache in the home folder, and without a home to
// /tmp/.cache. The folder isn't made here.
std::string Application::cacheFolder() {
    const char *cache = std::getenv("XDG_CACHE_HOME"), *home = std::getenv("HOME");
    std::string base = cache && *cache ? cache : std::string(home ? home : "/tmp") + "/.cache";
    return base + "/" + packageId;
}

void Application::setPaused(bool on) {
    if (std::exchange(pausedNow, on) == on) return;
    // Two lambdas without captures can become plain function pointers; a single one that captures
    // `on` could not.
    Lifecycle::tellAll(on ? [](Component& c) { Lifecycle::tellPause(c, true); }
                          : [](Component& c) { Lifecycle::tellPause(c, false); });
    guarded("a listener to pauses", [&] { paused(on); });
}
void Application::setFocused(bool on) {
    if (std::exchange(focusedNow, on) == on) return;
    Lifecycle::tellAll(on ? [](Component& c) { Lifecycle::tellFocus(c, true); }
                          : [](Component& c) { Lifecycle::tellFocus(c, false); });
    guarded("a listener to the focus", [&] { focused(on); });
}
bool Application::isPaused() { return pausedNow; }

void Application::quit() { ending = true; }
bool Application::quitAsked() { return ending; }

void Application::end() {
    Lifecycle::tellAll([](Component& c) { Lifecycle::tellQuit(c); });
    guarded("a listener to the end", [] { quitting(); });
    // Goodbyes may make new things; they end too.
    for (int round = 0; round < 100 && Lifecycle::liveObjects(); round++) {
        // Most ends need one round; an object that makes another in its goodbye needs a second.
        // The limit of 100 stops those that would go on for ever.
        Lifecycle::endAll(Lifecycle::sceneRoots());
        Lifecycle::endAll(Lifecycle::keptRoots());
    }
    guarded("a listener to the very end", [] { ended(); });
    Tasks::stopAll();
    Template::forgetAll();
    Asset::forgetAll();
}

void Application::post(std::function<void()> action) {
    std::lock_guard guard(postLock);
    posted.push_back(std::move(action));
}
void Application::runPosted() {
    std::vector<std::function<void()>> now;
    {
        std::lock_guard guard(postLock);
        // The work is taken out under the lock and run without it, so an action may post again
        // without blocking itself; that one waits for the next call.
        now.swap(posted);
    }
    for (auto& action : now) guarded("work from another thread", action);
}

Application::StartHook::StartHook(Start when, void (*run)(), int order) {
    // Keeps the list sorted by order, and equals in the order they came: a new 0 among 0, 0, 5
    // becomes the third.
    auto after = std::ranges::upper_bound(hooks(), order, {}, &Hook::order);
    hooks().insert(after, {when, order, run});
}

void Application::begin(const std::string& firstScene) {
    runHooks(Start::BeforeFirstScene);
    // Goes through a copy, since keeping an object may change the list of scene roots.
    for (SceneObject* root : std::vector(Lifecycle::sceneRoots())) Lifecycle::setKept(*root);
    Scenes::load(firstScene);
    // Carries out the change at once, so that the hooks after it find the first scene open.
    Scenes::changeWhenDue();
    runHooks(Start::AfterFirstScene);
}

void Application::setOpener(void (*open)(const std::string&)) { opener = open; }
void Application::openAddress(const std::string& url) {
    if (!url.starts_with("https://") && !url.starts_with("http://")) {
        logWarning("not a web address: " + url);
        return;
    }
    logInfo("open " + url);
    if (opener) opener(url);
}
