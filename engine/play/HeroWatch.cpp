/*
 * Samples how much of the hero is seen and adds it to counters, until `left` runs out.
 */
#include "engine/play/HeroWatch.h"

#include "engine/camera/OrbitRig.h"
#include "engine/render/world/Camera.h"

void HeroWatch::pass(double seconds) {
    constexpr double pause = 1 / 3.0;
    left -= seconds;
    sinceLook += seconds;
    // The small tolerance keeps rounding in the summed frame times from delaying a look by a
    // frame.
    if (left < 0 || sinceLook < pause - 1e-6 || OrbitRig::covered()) return; // who reads a window doesn't look for him
    sinceLook = 0;
    if (const std::optional<float> thrown = Camera::heroSeen(HeroPart::Thrown)) {
        throwLooks++;
        throwHidden += *thrown < 0.5f;
    }
    const std::optional<float> seen = Camera::heroSeen();
    if (!seen) return;
    looks++;
    quarterHidden += *seen < 0.75f;
    halfHidden += *seen < 0.5f;
    // Three looks in a row below half make one second; a better look starts again at 0.
    present = *seen < 0.5f ? present + pause : 0;
    longest = std::max(longest, present);
}
