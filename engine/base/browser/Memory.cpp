// Emscripten's own memset goes through large memory word by word; the browser has one instruction for it.
#include <cstddef>

extern "C" __attribute__((target("bulk-memory"))) void* memset(void* to, int value, size_t size) {
    return __builtin_memset(to, value, size);
}
