// Four bytes a pixel (red, green, blue, alpha), the top row first.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

struct Picture {
    ivec2 size{0};
    std::vector<uint8_t> pixels;

    bool savePng(const std::string& path) const;
    static bool loadPng(const std::string& path, Picture& out);
};
