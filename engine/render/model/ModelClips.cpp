#include "engine/render/model/ModelClips.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace {
// Files are right-handed, the world is not.
vec3 toWorld(ModelClips::Channel channel, vec3 value) {
    if (channel == ModelClips::Channel::Turn) return value * vec3(1, -1, -1);
    return channel == ModelClips::Channel::Move ? value * vec3(-1, 1, 1) : value;
}
// The same movement for a joint on the other side.
vec3 otherSide(ModelClips::Channel channel, vec3 value) { return toWorld(channel, value); }

bool arePair(std::string_view a, std::string_view b) {
    return !a.empty() && a.size() == b.size() && a.substr(0, a.size() - 1) == b.substr(0, b.size() - 1) &&
           ((a.back() == 'L' && b.back() == 'R') || (a.back() == 'R' && b.back() == 'L'));
}
} // namespace

vec3 ModelClips::Track::at(float time) const {
    if (keys.empty()) return vec3(channel == Channel::Size ? 1 : 0);
    size_t next = 0;
    while (next < keys.size() && keys[next].time <= time) next++;
    if (next == 0) return keys.front().value;
    if (next == keys.size()) return keys.back().value;
    const Key &from = keys[next - 1], &to = keys[next];
    float t = (time - from.time) / (to.time - from.time);
    return glm::mix(from.value, to.value, t * t * (3 - 2 * t));
}

int ModelClips::find(std::string_view name) const {
    for (size_t i = 0; i < clips.size(); i++)
        if (clips[i].name == name) return int(i);
    return -1;
}

ModelClips ModelClips::read(const std::string& file, std::string_view text, std::vector<std::string>& errors) {
    ModelClips result;
    int line = 0;
    for (std::string_view row : split(text, '\n')) {
        line++;
        auto error = [&](const std::string& what) { errors.push_back(format("{}:{}: {}", file, line, what)); };
        if (size_t comment = row.find("//"); comment != row.npos) row = row.substr(0, comment);
        std::vector<std::string_view> words;
        for (std::string_view word : split(row, ' '))
            if (word = trim(word); !word.empty()) words.push_back(word);
        if (words.empty()) continue;

        if (words[0] == "clip") {
            double seconds = 1;
            if (words.size() < 3 || !parseNumber(words[2], seconds) || !(seconds > 0.01 && seconds < 1000)) {
                error("a clip needs a name and its seconds, as in: clip walk 0.8");
                seconds = 1;
            }
            Clip clip;
            clip.name = words.size() > 1 ? words[1] : "";
            clip.seconds = float(seconds);
            clip.loops = words.size() < 4 || words[3] != "once";
            result.clips.push_back(clip);
            continue;
        }
        if (result.clips.empty()) {
            error("this line stands before the first clip");
            continue;
        }
        Clip& clip = result.clips.back();
        if (words[0] == "like") {
            double shift = 0;
            if (words.size() < 3 || (words.size() > 3 && !parseNumber(words[3], shift))) {
                error("use it as in: like legR legL .5");
                continue;
            }
            bool any = false;
            for (size_t i = 0, count = clip.tracks.size(); i < count; i++) {
                if (clip.tracks[i].joint != words[2]) continue;
                any = true;
                Track copy = clip.tracks[i];
                copy.joint = words[1];
                // Each moment of the copy is an earlier one of its model; keys at both ends keep the loop closed.
                auto moment = [&](float time) {
                    vec3 value = clip.tracks[i].at(time - std::floor(time));
                    return arePair(words[1], words[2]) ? otherSide(copy.channel, value) : value;
                };
                if (float moved = float(shift - std::floor(shift)); moved > 0) {
                    copy.keys = {{0, moment(1 - moved)}, {1, moment(1 - moved)}};
                    for (const Key& key : clip.tracks[i].keys) {
                        float time = key.time + moved - std::floor(key.time + moved);
                        if (time > 0 && time < 1) copy.keys.push_back({time, moment(key.time == 1 ? 0 : key.time)});
                    }
                    std::sort(copy.keys.begin(), copy.keys.end(),
                              [](const Key& a, const Key& b) { return a.time < b.time; });
                } else
                    for (Key& key : copy.keys) key.value = moment(key.time == 1 ? 0.99999f : key.time);
                clip.tracks.push_back(copy);
            }
            if (!any) error(format("\"{}\" has no keys yet", words[2]));
            continue;
        }
        static const std::vector<std::string> channels = {"rot", "move", "size"};
        auto channel = words.size() > 1 ? std::find(channels.begin(), channels.end(), words[1]) : channels.end();
        if (channel == channels.end()) {
            std::string word(words.size() > 1 ? words[1] : ""), near = nearestWord(word, channels);
            error(format("\"{}\" is none of rot, move and size{}", word,
                         near.empty() ? "" : format(", did you mean \"{}\"?", near)));
            continue;
        }
        Track track;
        track.joint = words[0];
        track.channel = Channel(channel - channels.begin());
        bool good = words.size() > 2 && (words.size() - 2) % 4 == 0;
        for (size_t i = 2; good && i < words.size(); i += 4) {
            double number[4];
            for (size_t k = 0; k < 4; k++) good &= parseNumber(words[i + k], number[k]) && std::abs(number[k]) < 1e5;
            if (!good) break;
            Key key{float(number[0]), toWorld(track.channel, vec3(number[1], number[2], number[3]))};
            good &= key.time >= 0 && key.time <= 1 && (track.keys.empty() || key.time > track.keys.back().time);
            track.keys.push_back(key);
        }
        if (good)
            clip.tracks.push_back(track);
        else
            error("keys are groups of four numbers, time x y z, with times growing from 0 to 1");
    }
    return result;
}
