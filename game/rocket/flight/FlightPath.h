// How a rocket flight rises and falls, moment by moment: stretches of even acceleration, one after the other. A flight
// goes the same way however many pictures a second are drawn.
#pragma once

class ZTL_SpaceConfig;
struct Character_TakeOff_Config;
struct RocketTargetResult;

class FlightPath {
public:
    // Up from a height above the floor of the first space, through all those below the target's, in which it ends:
    // there it hangs for a moment.
    static FlightPath Climb(const Character_TakeOff_Config& times, float from, const RocketTargetResult& target,
                            float gravity);
    static FlightPath Fall(const Character_TakeOff_Config& times, float from, float to);
    // Up and back down to the same height, within one space.
    static FlightPath Arc(const Character_TakeOff_Config& times, float height, const ZTL_SpaceConfig& space);

    float Duration() const { return duration; }
    float HeightAt(float seconds) const; // metres above its beginning; below 0 further down

private:
    struct Stretch {
        float seconds, speed, acceleration; // metres a second at its beginning, upwards
        float RiseAt(float time) const { return (speed + acceleration * time / 2) * time; }
    };
    void Add(Stretch stretch);

    std::vector<Stretch> stretches;
    float duration = 0;
};
