// Movements as tables of keys, read from a .clips file and shared by all figures with the same joints:
//
//     clip walk .8                                 lasts so many seconds, and begins again unless `once` follows
//     body move 0 0 0 0  .5 0 .02 0  1 0 0 0       keys of a joint: the time from 0 to 1, then x y z
//     legL rot 0 -34 0 0  .5 34 0 0  1 -34 0 0     `rot` in degrees, `move` in metres, `size` in factors
//     like legR legL .5                            the same half a round later; from L to R it is mirrored
//     wheel rot even 0 0 0 0  1 360 0 0            at an even pace
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

// The value of keys {time, value} at a time: gently out of one and into the next, or at an even pace. There is at least
// one key.
template<class Key> auto betweenKeys(const std::vector<Key>& keys, float time, bool even = false) {
    size_t next = 0;
    while (next < keys.size() && keys[next].time <= time) next++;
    if (next == 0) return keys.front().value;
    if (next == keys.size()) return keys.back().value;
    const Key &from = keys[next - 1], &to = keys[next];
    float t = (time - from.time) / (to.time - from.time);
    return glm::mix(from.value, to.value, even ? t : t * t * (3 - 2 * t));
}

class ModelClips {
public:
    enum class Channel : uint8_t { Turn, Move, Size };
    struct Key {
        float time; // 0..1 of the clip
        vec3 value; // degrees, metres or factors, on top of the rest pose
    };
    struct Track {
        std::string joint;
        Channel channel;
        std::vector<Key> keys;
        bool even = false; // without easing, as wheels turn

        vec3 at(float time) const;
    };
    struct Clip {
        std::string name;
        float seconds = 1;
        bool loops = true;
        std::vector<Track> tracks;
    };

    // Lines that can't be understood are left out and reported with file, line and the nearest right word.
    static ModelClips read(const std::string& file, std::string_view text, std::vector<std::string>& errors);

    int find(std::string_view name) const; // -1: none

    std::vector<Clip> clips;
};
