/*
 * Lets the game live in a web page: most Device functions hand their work to the page's script,
 * and the browser calls for each frame. run() stores the two callbacks, registers the listeners
 * and returns without waiting for the game to end. From then on nextFrame calls the game through
 * runFrame, until the frame callback returns false and the end callback follows. A page being
 * hidden goes through runFrame too, and a lost WebGL context holds it back.
 */
#include "engine/base/Device.h"

#include <SDL.h>
#include <emscripten.h>
#include <emscripten/html5.h>

#include "engine/base/Helper.h"
#include "engine/base/ReadyMade.h"

// What the page's own script does, with the page as `page`.
EM_JS(bool, pageIsTouched, (), { return page.isTouched(); });
EM_JS(bool, pageIsWeak, (), { return page.isWeak(); });
// The pointer counts bytes and HEAPF32 counts floats of four bytes, hence the shift by two.
EM_JS(void, pageInsets, (float* sides), { HEAPF32.set(page.insets(), sides >> 2); });
EM_JS(void, pageOpen, (const char* url), { page.openAddress(UTF8ToString(url)); });
EM_JS(void, pageVibrate, (int milliseconds), { page.vibrate(milliseconds); });
EM_JS(void, pageAskForText, (bool wanted), { page.askForText(wanted); });
EM_JS(bool, pageBringModels, (const char* scene, bool isNeeded),
      { return page.bringModels(UTF8ToString(scene), isNeeded); });
EM_JS(void, pageFrameDone, (double busy), { page.frameDone(busy); });

namespace {
std::function<bool()> frame;
std::function<void()> end;
double restsUntil = 0; // milliseconds
bool lost = false;     // the graphics, until the browser gives them back

void runFrame() {
    if (lost || !frame) return;
    if (frame()) return;
    // Emptied before the end is called: a later visibility event then finds nothing to run, and
    // nextFrame stops the loop.
    frame = nullptr;
    end();
}

EM_BOOL nextFrame(double, void*) {
    const double began = emscripten_get_now();
    // True keeps the loop going, so a frame that comes too early is only skipped.
    if (began < restsUntil) return true;
    runFrame();
    pageFrameDone(emscripten_get_now() - began);
    // What a quick frame leaves over is for work beside the game.
    const double left = 12 - (emscripten_get_now() - began);
    // When 5 ms are gone, 7 go to the helpers; when 20 are gone, they still get 2, so that their
    // work moves on in slow frames too.
    Helper::useTime(std::max(left, 2.0) / 1000);
    return bool(frame);
}
} // namespace

void Device::prepareMemory() {}
void Device::giveMemoryBack() {}
bool Device::isWeak(std::string_view) { return pageIsWeak(); }
bool Device::isPhone() { return pageIsTouched(); }
vec4 Device::safeInsets() {
    vec4 sides;
    pageInsets(&sides.x);
    return sides;
}
void Device::openAddress(const std::string& url) { pageOpen(url.c_str()); }
void Device::vibrate(int milliseconds) { pageVibrate(milliseconds); }
void Device::askForText(bool wanted) { pageAskForText(wanted); }

bool Device::hasDisk() { return false; }
bool Device::bringModels(const std::string& scene, bool isNeeded) { return pageBringModels(scene.c_str(), isNeeded); }

void Device::rest(double seconds) {
    constexpr double early = 4; // rather a little than a whole picture late
    // Nothing waits here: nextFrame skips frames until this time. A rest of 0.033 seconds ends 29
    // ms from now.
    restsUntil = emscripten_get_now() + seconds * 1000 - early;
}

void Device::run(std::function<bool()> nextFrameOfGame, std::function<void()> endOfGame) {
    frame = std::move(nextFrameOfGame);
    end = std::move(endOfGame);
    emscripten_request_animation_frame_loop(nextFrame, nullptr);
    // Hidden pages get no more frames: in a last one the game saves and falls silent.
    auto hide = [](int, const EmscriptenVisibilityChangeEvent* event, void*) {
        if (event->hidden) runFrame();
        return EM_BOOL(false);
    };
    emscripten_set_visibilitychange_callback(nullptr, false, hide);
    // Returning true prevents the browser's default, without which it wouldn't give the context
    // back.
    auto lose = [](int, const void*, void*) { return EM_BOOL(lost = true); };
    auto restore = [](int, const void*, void*) {
        lost = false;
        SDL_Event event{};
        event.type = SDL_RENDER_DEVICE_RESET;
        SDL_PushEvent(&event);
        return EM_BOOL(true);
    };
    emscripten_set_webglcontextlost_callback("#canvas", nullptr, false, lose);
    emscripten_set_webglcontextrestored_callback("#canvas", nullptr, false, restore);
}
