/*
 * Fills two maps of distant shadows by turns: shaders read one while the other grows over several
 * calls, with `drawn` carrying the progress between them, and the two swap once it comes back as
 * 0.
 */
#include "engine/render/world/passes/FarShadows.h"

#include "engine/render/gpu/Draw.h"

namespace {
constexpr int size = 1024, oldest = 120;
constexpr float radius = 130, farthestMove = 16;
} // namespace

void FarShadows::draw(const View& eye, FrameBlock& frame, Buffer& block, ModelDrawer& models, uint32_t layers) {
    if (std::exchange(isFirst, false)) return;
    bool good = ready && age++ < oldest && glm::distance(eye.position, middle) < farthestMove;
    if (drawn > 0 || !good) {
        ShadowMap& next = maps[1 - shown];
        if (!next) next = ShadowMap(size, radius);
        // Only at the start: all parts of a map must share one light and one middle, however far
        // the eye moves meanwhile.
        if (drawn == 0) next.aim(vec3(frame.toSun), middle = eye.position);
        next.begin(frame, block, drawn == 0);
        drawn = models.drawFarShadows(next.light(), layers, drawn);
        setLift(0);
        if (drawn == 0) {
            shown = 1 - shown;
            ready = true;
            age = 0;
        }
    }
    if (!ready) return;
    frame.toFarShadow = maps[shown].seenFrom(eye.position);
    frame.rim.w = maps[shown].texel();
}
