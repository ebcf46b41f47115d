// What was asked of the GPU since the frame began.
#pragma once
#include <cstdint>

struct GpuStats {
    int draws = 0, triangles = 0;
    int64_t bytesUploaded = 0;
    int64_t bytesMoved = 0; // between memory and the tiles in which phones draw, for the pictures drawn into

    GpuStats since(const GpuStats& earlier) const;
};
GpuStats& gpuStats();
