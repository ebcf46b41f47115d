/*
 * Chains placements from the inside out, and mirrors them left to right by changing the sign of x.
 */
#include "engine/render/model/making/ModelShape.h"

Placement operator*(const Placement& outer, const Placement& inner) {
    return {outer.turn * inner.turn, outer.out(inner.at), outer.scale * inner.scale};
}

// The turn becomes a reflection, no longer a pure rotation; mirroring twice gives the first
// placement back.
Placement mirrored(const Placement& placement) {
    glm::mat3 flip(1);
    flip[0][0] = -1;
    return {flip * placement.turn, flip * placement.at, placement.scale};
}
