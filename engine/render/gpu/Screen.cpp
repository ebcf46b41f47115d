#include "engine/render/gpu/Screen.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <chrono>

#include "engine/base/Device.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/render/gpu/GpuState.h"
#include "engine/render/gpu/Picture.h"

namespace {
SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
bool inMemory = false;
ivec2 memorySize{1920, 1080};
int opened = 0;
int pictureInterval = 1;                  // of the display, from one picture to the next
std::chrono::microseconds pictureTime{0}; // at least; 0 while the display sets the pace
std::chrono::steady_clock::time_point nextPicture;

const char* memoryDriver = "offscreen";

// Without a named driver SDL takes the first that works; on a machine without display that is the one in memory.
bool createWindow(const Screen::Options& options, const char* driver, int samples) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, driver);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 1);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples > 1 ? samples : 0);
    uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.size.x,
                              options.size.y, flags);
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    inMemory = !strcmp(SDL_GetCurrentVideoDriver(), memoryDriver);
    if (context) return true;
    Screen::close();
    return false;
}

// Edges are smoothed while the picture is drawn, unless the device is too weak for it: some tell so only when there is
// a window, and then it opens again.
bool createWindow(const Screen::Options& options, const char* driver) {
    if (!options.hidden && Device::isWeak({}) && createWindow(options, driver, 1)) {
        if (!inMemory && Screen::slow()) return true;
        Screen::close();
    }
    if (createWindow(options, driver, 4)) {
        if (inMemory || !Screen::slow()) return true;
        Screen::close();
    }
    return createWindow(options, driver, 1);
}

// A context that knows nothing of what was made before.
void begin(SDL_GLContext fresh) {
    context = fresh;
    opened++;
    gpuState = {};
    SDL_GL_SetSwapInterval(inMemory ? 0 : pictureInterval);
}

// Phones take the graphics away from a game in the background; then SDL makes a new context and tells so.
int noticeReset(void*, SDL_Event* event) {
    if (event->type == SDL_RENDER_DEVICE_RESET && context) begin(SDL_GL_GetCurrentContext());
    return 0;
}
} // namespace

bool Screen::open(const Options& options) {
    close();
    memorySize = options.size;
    SDL_SetMainReady();
    if ((options.hidden || !createWindow(options, "")) && !createWindow(options, memoryDriver)) {
        logWarning(format("Nothing can be drawn on this machine: {0}", SDL_GetError()));
        return false;
    }
    if (inMemory && !options.hidden) logInfo("No display: drawing in memory");
    pictureInterval = options.verticalSync ? 1 : 0;
    begin(context);
    SDL_AddEventWatch(noticeReset, nullptr);
    return true;
}

void Screen::close() {
    SDL_DelEventWatch(noticeReset, nullptr);
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    context = nullptr;
    window = nullptr;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Screen::loseGraphics() {
    if (!context) return;
    SDL_GL_DeleteContext(context);
    SDL_GL_CreateContext(window);
    SDL_Event event{};
    event.type = SDL_RENDER_DEVICE_RESET;
    SDL_PushEvent(&event);
}

bool Screen::isOpen() { return context != nullptr; }
int Screen::session() { return context ? opened : 0; }
bool Screen::hidden() { return inMemory; }

bool Screen::slow() { return context && Device::isWeak(reinterpret_cast<const char*>(glGetString(GL_RENDERER))); }

ivec2 Screen::size() {
    ivec2 size = memorySize;
    if (context && !inMemory) SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    return glm::max(size, ivec2(1));
}

float Screen::refreshRate() {
    SDL_DisplayMode mode;
    bool known = window && !inMemory && SDL_GetWindowDisplayMode(window, &mode) == 0 && mode.refresh_rate > 0;
    return known ? float(mode.refresh_rate) : 60;
}
float Screen::dotsPerInch() {
    float dots = 0;
    bool known =
        window && !inMemory && SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), &dots, nullptr, nullptr) == 0;
    return known && dots > 0 ? dots : 96;
}

void Screen::resize(ivec2 size) {
    memorySize = glm::max(size, ivec2(1));
    if (!window) return;
    if (!inMemory) return SDL_SetWindowSize(window, memorySize.x, memorySize.y);
    // A picture in memory keeps its size for life: the context moves to a new one.
    SDL_Window* next = SDL_CreateWindow("", 0, 0, memorySize.x, memorySize.y, SDL_WINDOW_OPENGL);
    if (!next) {
        SDL_GetWindowSize(window, &memorySize.x, &memorySize.y);
        return;
    }
    SDL_GL_MakeCurrent(next, context);
    SDL_DestroyWindow(window);
    window = next;
}

void Screen::present() {
    if (!context) return;
    if (inMemory) glFinish(); // nobody shows them, so drivers would gather pictures that are to be drawn
    SDL_GL_SwapWindow(window);
    if (inMemory || pictureTime == pictureTime.zero()) return;
    const auto now = std::chrono::steady_clock::now();
    nextPicture = std::max(nextPicture + pictureTime, now);
    Device::rest(std::chrono::duration<double>(nextPicture - now).count());
}

void Screen::setPace(int verticalSync, int perSecond) {
    pictureInterval = verticalSync;
    if (context && !inMemory) SDL_GL_SetSwapInterval(verticalSync);
    pictureTime = std::chrono::microseconds(verticalSync || perSecond <= 0 ? 0 : 1'000'000 / perSecond);
}

Picture Screen::capture(const Framebuffer& source) {
    if (!source) return {};
    const ivec2 size = source.size();
    Picture picture{size, {}};
    size_t row = size_t(size.x) * 4;
    std::vector<uint8_t> upsideDown(row * size_t(size.y));
    glBindFramebuffer(GL_FRAMEBUFFER, source.id());
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data());
    picture.pixels.resize(upsideDown.size());
    for (int y = 0; y < size.y; y++)
        memcpy(&picture.pixels[row * size_t(y)], &upsideDown[row * size_t(size.y - 1 - y)], row);
    return picture;
}

Picture Screen::capture() {
    Picture picture = capture(Framebuffer::copyOfScreen());
    for (size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 255;
    return picture;
}
