#include "engine/base/Device.h"

#include <SDL.h>
#include <filesystem>
#include <malloc.h>
#include <sys/mman.h>
#include <thread>
#include <utility>

#include "engine/base/ReadyMade.h"

namespace {
// Nearly all of it is used before the first picture: large pages come in a fraction of the time. Later, when little of
// what was given back is asked for again, they would take more than that.
constexpr size_t soonUsed = 60 << 20, page = 4096;
char* firstMemory = nullptr;
} // namespace

// Big buffers that come and go are kept: giving them back costs three times more than using them.
void Device::prepareMemory() {
    mallopt(M_MMAP_THRESHOLD, 64 << 20);
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
    mallopt(M_TOP_PAD, 16 << 20);
    auto* memory = static_cast<char*>(malloc(soonUsed));
    firstMemory = memory + page - uintptr_t(memory) % page;
    madvise(firstMemory, soonUsed - page, MADV_HUGEPAGE);
    free(memory);
}
void Device::giveMemoryBack() {
    malloc_trim(0);
    if (char* first = std::exchange(firstMemory, nullptr)) madvise(first, soonUsed - page, MADV_NOHUGEPAGE);
}

bool Device::isWeak(std::string_view chip) {
    std::error_code ignored;
    if (chip.empty()) return !std::filesystem::exists("/dev/dri", ignored); // no graphics chip, as far as one can tell
    return chip.find("llvmpipe") != chip.npos || chip.find("softpipe") != chip.npos; // the processor draws
}
bool Device::isPhone() { return false; }
vec4 Device::safeInsets() { return vec4(0); }
void Device::openAddress(const std::string& url) { SDL_OpenURL(url.c_str()); }
void Device::vibrate(int) {}
void Device::askForText(bool) {}
void Device::rest(double seconds) { std::this_thread::sleep_for(std::chrono::duration<double>(seconds)); }
bool Device::hasDisk() { return true; }
bool Device::bringModels(const std::string&, bool) { return true; }
void Device::run(std::function<bool()> frame, std::function<void()> end) {
    while (frame()) {
    }
    end();
}
