/*
 * Plays each piece in parts of a twentieth of a second and queues them on its OpenAL source.
 * Buffers go round: playOn() takes back those that were heard, fills them and queues them again,
 * until the player is over. One mutex guards all streams, so each public method locks it.
 */
#include "engine/audio/LiveMusic.h"

#include <AL/al.h>

#include "engine/audio/AudioOutput.h"
#include "engine/audio/recipe/SoundRenderer.h"

namespace {
constexpr float seconds = 1 / 20.f; // of one part
constexpr size_t frames = sampleRate / 20, heardFrames = AudioOutput::rate / 20;

// At the rate of the mix: converted by itself, each part would end with a tick.
std::array<int16_t, 2 * heardFrames> convert(const std::array<float, 2 * frames>& part, std::array<float, 2>& last) {
    std::array<int16_t, 2 * heardFrames> result;
    for (size_t i = 0; i < result.size(); i++) {
        // With 1600 frames for 2400, heard frame 4 gives 8 thirds: two thirds of the way from
        // sample 1 to sample 2. Frame 0 lands on the last sample of the part before, which is why
        // `last` is carried along.
        const size_t side = i % 2, third = i / 2 * frames * 3 / heardFrames; // of a sample
        const size_t at = third / 3 * 2 + side;
        const float before = at < 2 ? last[side] : part[at - 2];
        result[i] = int16_t(lerp(before, part[at], float(third % 3) / 3) * 32767);
    }
    last = {part[2 * frames - 2], part[2 * frames - 1]};
    return result;
}
} // namespace

void LiveMusic::begin(unsigned source, ScorePlayer player) {
    std::lock_guard lock(mutex);
    // An entry that is there already would stay, so a source must be ended before another piece
    // begins on it.
    Stream& stream = streams.emplace(source, Stream{std::move(player), {}}).first->second;
    stream.free.resize(size_t(partsAhead));
    alGenBuffers(ALsizei(stream.free.size()), stream.free.data());
    playOn(source, stream);
}

void LiveMusic::end(unsigned source) {
    std::lock_guard lock(mutex);
    auto stream = streams.find(source);
    if (stream == streams.end()) return;
    // Stopping marks the whole queue as heard; OpenAL unqueues only such buffers, and deletes none
    // that is still queued.
    alSourceStop(source);
    std::vector<unsigned>& buffers = stream->second.free;
    for (; stream->second.queued > 0; stream->second.queued--)
        alSourceUnqueueBuffers(source, 1, &buffers.emplace_back());
    alDeleteBuffers(ALsizei(buffers.size()), buffers.data());
    streams.erase(stream);
}

bool LiveMusic::isOver(unsigned source) {
    std::lock_guard lock(mutex);
    auto stream = streams.find(source);
    // `queued` falls only in playOn(), so the end shows after the call that takes back the last
    // part.
    return stream == streams.end() || (stream->second.player.isOver() && stream->second.queued == 0);
}

float LiveMusic::place(unsigned source) {
    std::lock_guard lock(mutex);
    auto stream = streams.find(source);
    if (stream == streams.end()) return 0;
    float heard = 0; // of the queue
    alGetSourcef(source, AL_SEC_OFFSET, &heard);
    const float length = stream->second.player.length();
    // The player is ahead by what is queued: at 10 s, with 4 parts queued and 0.03 s of them
    // heard, the place is 9.83 s. Adding the length first keeps it from going below 0 just after a
    // new round.
    return std::fmod(stream->second.player.place() - float(stream->second.queued) * seconds + heard + length, length);
}

void LiveMusic::playOn() {
    std::lock_guard lock(mutex);
    for (auto& [source, stream] : streams) playOn(source, stream);
}

// The caller holds the mutex, which can't be locked twice by one thread.
void LiveMusic::playOn(unsigned source, Stream& stream) {
    ALint heard = 0, state = 0;
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &heard);
    for (; heard > 0; heard--, stream.queued--) alSourceUnqueueBuffers(source, 1, &stream.free.emplace_back());
    std::array<float, 2 * frames> part;
    // A few at a time: whoever waits for them has other things to do.
    for (int parts = 0; parts < 3 && !stream.free.empty() && !stream.player.isOver(); parts++) {
        stream.player.play(part, busy);
        const auto samples = convert(part, stream.last);
        alBufferData(stream.free.back(), AL_FORMAT_STEREO16, samples.data(), sizeof samples, AudioOutput::rate);
        alSourceQueueBuffers(source, 1, &stream.free.back());
        stream.free.pop_back();
        stream.queued++;
    }
    // Whoever was late has to begin again.
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    // A source whose queue ran dry has stopped by itself, and a new one hasn't started yet.
    if (state != AL_PLAYING && stream.queued > 0) alSourcePlay(source);
}
