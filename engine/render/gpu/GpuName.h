// A name given by OpenGL, for something on the GPU that ends with it; moving hands it on. Without a screen there is
// none, and its owner does nothing. It reads as 0 once its screen is closed or has lost its graphics: so whatever lies
// on the GPU is made by whoever draws it, at the moment it is missing, from what its owner keeps.
#pragma once
#include <cstdint>
#include <utility>

class GpuName {
public:
    using Release = void (*)(uint32_t name);
    GpuName() = default;
    GpuName(uint32_t name, Release release);
    GpuName(GpuName&& other) noexcept { swap(other); }
    GpuName& operator=(GpuName&& other) noexcept {
        swap(other);
        return *this;
    }
    ~GpuName();
    operator uint32_t() const;

private:
    void swap(GpuName& other) {
        std::swap(name, other.name);
        std::swap(session, other.session);
        std::swap(release, other.release);
    }
    uint32_t name = 0;
    int session = 0;
    Release release = nullptr;
};
