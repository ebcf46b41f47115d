/*
 * Counts the bytes a pass moves: at its first draw what isn't flagged yet, at its end what still
 * is.
 */
#include "engine/render/gpu/GpuState.h"

#include "engine/render/gpu/GpuStats.h"

void GpuState::beginPass() {
    if (std::exchange(pass.isBegun, true)) return;
    gpuStats().bytesMoved += target.bytes(!pass.color, !pass.depth);
    pass.color = pass.depth = true;
}

void GpuState::endPass() {
    gpuStats().bytesMoved += target.bytes(pass.color, pass.depth);
    pass = {};
}
