/*
 * Releases a name only while its session lasts, since a new context may reuse the number.
 */
#include "engine/render/gpu/GpuName.h"

#include "engine/render/gpu/Screen.h"

GpuName::GpuName(uint32_t name, Release release) : name(name), session(Screen::session()), release(release) {}

GpuName::~GpuName() {
    if (*this) release(name);
}

GpuName::operator uint32_t() const { return session == Screen::session() ? name : 0; }
