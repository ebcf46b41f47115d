/*
 * Builds a flight as a list of stretches whose speed and acceleration are worked out backwards
 * from a distance and a time. Climb goes through the spaces from below and Fall from above, which
 * relies on Spaces() being sorted upwards, while Arc needs a single stretch. HeightAt then adds up
 * the stretches for a given moment. The times in the config must be above 0, as they are divided
 * by.
 */
#include "game/rocket/flight/FlightPath.h"

#include "engine/base/Maths.h"
#include "game/rocket/spaces/Factory_ZTL_Character.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"

static float longTime(const Character_TakeOff_Config& times, double part) {
    return lerp(times.TimeLastSpaceMin, times.TimeLastSpaceMax, clamp01(float(part)));
}

void FlightPath::Add(Stretch stretch) {
    duration += stretch.seconds;
    stretches.push_back(stretch);
}

FlightPath FlightPath::Climb(const Character_TakeOff_Config& times, float from, const RocketTargetResult& target,
                             float gravity) {
    FlightPath path;
    for (const Ref<ZTL_SpaceConfig>& space : Factory_ZTL_Space::Spaces()) {
        const bool isLast = space == target.Config;
        const float top = std::min(Factory_ZTL_Space::GetWorldHeightOfSpace(*space), target.RealWorldHeight),
                    rise = top - from;
        // Spaces that lie below the start are skipped, but the target's is kept, since the loop
        // ends there.
        if (rise <= 0 && !isLast) continue;
        if (isLast) { // by the height that players read: how much of the space is new to them
            const double range = space->LogicHeightRange(), part = range > 0 ? rise / range : 1;
            const float seconds =
                part >= times.TimeLastSpaceMaxNormalizedTime ? times.TimeLastSpaceMax : longTime(times, part);
            // This speed is used up just at the top: 100 m in 4 s start at 50 m/s with -12.5 m/s²,
            // and after 4 s he stands still.
            path.Add({seconds, 2 * rise / seconds, -2 * rise / (seconds * seconds)});
            break;
        }
        const float seconds = times.TimePerSpace;
        // Gravity is negative here, so its share is added to the mean speed: 100 m in 2 s at -10
        // start with 60 m/s and leave the space with 40.
        path.Add({seconds, rise / seconds - gravity * seconds / 2, gravity});
        from = top;
    }
    return path;
}

FlightPath FlightPath::Fall(const Character_TakeOff_Config& times, float from, float to) {
    constexpr float hair = 0.1f; // metres: who hangs right over the floor of a space has left it
    FlightPath path;
    const auto& spaces = Factory_ZTL_Space::Spaces();
    for (auto space = spaces.rbegin(); space != spaces.rend() && from > to; ++space) {
        const float bottom = std::max(to, Factory_ZTL_Space::GetWorldYOfSpace(**space)), drop = from - bottom;
        // from stays as it is, so a skipped hair is added to the drop through the space below.
        // Spaces above him have a negative drop and are skipped too.
        if (drop < hair) continue;
        const bool isFirst = path.stretches.empty();
        const float seconds = isFirst ? longTime(times, drop / (*space)->RealWorldHeight()) : times.TimePerSpace;
        path.Add({seconds, 0, -2 * drop / (seconds * seconds)});
        from = bottom;
    }
    return path;
}

FlightPath FlightPath::Arc(const Character_TakeOff_Config& times, float height, const ZTL_SpaceConfig& space) {
    FlightPath path;
    const float seconds = longTime(times, height / space.RealWorldHeight());
    // Highest at half time and back at 0 in the end: 50 m in 5 s start at 40 m/s with -16 m/s²,
    // which gives 50 m after 2.5 s.
    path.Add({seconds, 4 * height / seconds, -8 * height / (seconds * seconds)});
    return path;
}

float FlightPath::HeightAt(float seconds) const {
    float height = 0;
    for (const Stretch& stretch : stretches) {
        // The clamp counts past stretches in full and holds the last height after the end. With
        // stretches of 2 s and 3 s, second 4 takes all of the first and 2 s of the next.
        height += stretch.RiseAt(std::clamp(seconds, 0.f, stretch.seconds));
        seconds -= stretch.seconds;
        if (seconds <= 0) break;
    }
    return height;
}
