/*
 * Reads clips line by line into tracks of keys, and gives a track's value at a time. A `clip` line
 * opens a clip, and the lines after it fill the latest one, either with keys or with a shifted
 * copy of another joint's tracks. Values change their handedness once while they are read, so
 * everything later works in the world's axes.
 */
#include "engine/render/model/ModelClips.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/render/model/making/WordLine.h"

namespace {
using Track = ModelClips::Track;
using Channel = ModelClips::Channel;

// Files are right-handed, the world is not. The same change takes a movement to the figure's other side.
vec3 mirrored(Channel channel, vec3 value) {
    // Mirroring x reverses turns about y and z and movement along x, and leaves sizes alone. Done
    // twice it gives the old value back.
    if (channel == Channel::Turn) return value * vec3(1, -1, -1);
    return channel == Channel::Move ? value * vec3(-1, 1, 1) : value;
}

// True for legL and legR in either order, not for a name with itself.
bool arePair(std::string_view a, std::string_view b) {
    return !a.empty() && a.size() == b.size() && a.substr(0, a.size() - 1) == b.substr(0, b.size() - 1) &&
           ((a.back() == 'L' && b.back() == 'R') || (a.back() == 'R' && b.back() == 'L'));
}

// legL rot 0 -34 0 0  .5 34 0 0  1 -34 0 0
// sails rot even 0 0 0 0  1 0 0 360
void readTrack(WordLine& line, const std::string& joint, ModelClips::Clip& clip) {
    // In the order of Channel, because the position found here is cast to it.
    static const std::vector<std::string> channels = {"rot", "move", "size"};
    std::string word = line.word();
    auto channel = std::find(channels.begin(), channels.end(), word);
    if (channel == channels.end()) return line.unknown(word, channels);
    Track track{joint, Channel(channel - channels.begin()), {}};
    if (line.peek() == "even") track.even = true, line.word();
    bool good = !line.isDone();
    while (good && !line.isDone()) {
        vec3 value;
        ModelClips::Key key;
        good = line.takeNumber(key.time) && line.takeNumber(value.x) && line.takeNumber(value.y) &&
               line.takeNumber(value.z) && key.time >= 0 && key.time <= 1 &&
               (track.keys.empty() || key.time > track.keys.back().time);
        key.value = mirrored(track.channel, value);
        track.keys.push_back(key);
    }
    if (good)
        clip.tracks.push_back(track);
    else
        line.error("keys are groups of four numbers, time x y z, with times growing from 0 to 1");
}

// The same movement for another joint, a part of the round later.
Track shifted(const Track& from, const std::string& joint, float shift) {
    Track copy{joint, from.channel, {}, from.even};
    // Brings any shift into one round: -0.25 becomes 0.75.
    shift -= std::floor(shift);
    bool otherSide = arePair(joint, from.joint);
    auto add = [&](float time, float source) {
        vec3 value = from.at(source);
        copy.keys.push_back({time, otherSide ? mirrored(from.channel, value) : value});
    };
    // A key at 1 is the same moment as 0 and is skipped, and so is one that lands on 0, as both
    // ends are added afterwards. Keys at 0, .5 and 1 shifted by .5 leave one at .5, then come 0
    // and 1, both with the old value at .5.
    for (const ModelClips::Key& key : from.keys) {
        if (shift == 0)
            add(key.time, key.time);
        else if (float time = key.time + shift - std::floor(key.time + shift); time > 0 && key.time < 1)
            add(time, key.time);
    }
    if (shift > 0) add(0, 1 - shift), add(1, 1 - shift); // keeps the round closed
    // Keys that went past the end now stand before others in time, and betweenKeys needs them in
    // order.
    std::sort(copy.keys.begin(), copy.keys.end(), [](auto& a, auto& b) { return a.time < b.time; });
    return copy;
}

// like legR legL .5
void readLike(WordLine& line, ModelClips::Clip& clip) {
    std::string joint = line.word(), other = line.word();
    float shift = 0;
    // Without a number the shift stays 0.
    line.takeNumber(shift);
    // Counted beforehand, so the loop doesn't run on into the copies that it adds. Keys that
    // follow later in the clip aren't copied.
    size_t count = clip.tracks.size();
    for (size_t i = 0; i < count; i++)
        if (clip.tracks[i].joint == other) clip.tracks.push_back(shifted(clip.tracks[i], joint, shift));
    if (clip.tracks.size() == count) line.error(format("\"{}\" has no keys yet", other));
}
} // namespace

vec3 ModelClips::Track::at(float time) const {
    // No keys means no change: a factor of 1, or nothing added.
    if (keys.empty()) return vec3(channel == Channel::Size ? 1 : 0);
    return betweenKeys(keys, time, even);
}

int ModelClips::find(std::string_view name) const {
    for (size_t i = 0; i < clips.size(); i++)
        if (clips[i].name == name) return int(i);
    return -1;
}

ModelClips ModelClips::read(const std::string& file, std::string_view text, std::vector<std::string>& errors) {
    ModelClips result;
    WordLine::each(file, text, errors, [&](WordLine& line) {
        std::string word = line.word();
        if (word == "clip") {
            Clip clip;
            clip.name = line.word();
            // A faulty clip is still opened with one second, so that the lines after it have a
            // place to go.
            if (!line.takeNumber(clip.seconds) || clip.seconds < 0.01f) {
                line.error("a clip needs a name and its seconds, as in: clip walk 0.8");
                clip.seconds = 1;
            }
            clip.loops = line.word() != "once";
            result.clips.push_back(clip);
        } else if (result.clips.empty())
            line.error("this line stands before the first clip");
        else if (word == "like")
            readLike(line, result.clips.back());
        else
            readTrack(line, word, result.clips.back());
    });
    return result;
}
