/*
 * Keeps one set of counters for the whole program; since() subtracts an earlier copy field by
 * field.
 */
#include "engine/render/gpu/GpuStats.h"

GpuStats& gpuStats() {
    static GpuStats stats;
    return stats;
}

GpuStats GpuStats::since(const GpuStats& earlier) const {
    return {draws - earlier.draws, triangles - earlier.triangles, bytesUploaded - earlier.bytesUploaded,
            bytesMoved - earlier.bytesMoved};
}
