#include "engine/audio/recipe/SoundRenderer.h"

#include "engine/audio/recipe/Room.h"

namespace {

constexpr float step = 1.f / sampleRate;

// sin(2 pi phase), from a table: a sound asks for millions of them.
float sine(float phase) {
    constexpr int size = 2048;
    static const auto table = [] {
        std::array<float, size + 1> values;
        for (int i = 0; i <= size; i++) values[size_t(i)] = std::sin(2 * pi * float(i) / size);
        return values;
    }();
    float place = (phase - std::floor(phase)) * size;
    auto index = size_t(place);
    return table[index] + (table[index + 1] - table[index]) * (place - float(index));
}

// Rounds the corner of a jump in a wave, which would whistle otherwise.
float corner(float phase, float dt) {
    if (phase < dt) return phase /= dt, phase + phase - phase * phase - 1;
    if (phase > 1 - dt) return phase = (phase - 1) / dt, phase * phase + phase + phase + 1;
    return 0;
}

float wave(SoundLayer::Shape shape, float phase, float dt) {
    switch (shape) {
    case SoundLayer::Triangle: return 1 - 4 * std::abs(phase - 0.5f);
    case SoundLayer::Saw: return 2 * phase - 1 - corner(phase, dt);
    case SoundLayer::Square: {
        float half = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
        return (phase < 0.5f ? 1.f : -1.f) + corner(phase, dt) - corner(half, dt);
    }
    default: return sine(phase);
    }
}

// A filter that stays calm while its cutoff moves.
class Filter {
public:
    void set(float hz, float resonance) {
        float g = std::tan(pi * std::min(hz, sampleRate * 0.45f) * step);
        damping = 1 / resonance;
        a1 = 1 / (1 + g * (g + damping)), a2 = g * a1, a3 = g * a2;
    }
    float run(SoundLayer::Filter kind, float in) {
        float v3 = in - low;
        float v1 = a1 * band + a2 * v3;
        float v2 = low + a2 * band + a3 * v3;
        band = 2 * v1 - band, low = 2 * v2 - low;
        return kind == SoundLayer::Low ? v2 : kind == SoundLayer::High ? in - damping * v1 - v2 : damping * v1;
    }

private:
    float damping = 1, a1 = 0, a2 = 0, a3 = 0, band = 0, low = 0;
};

// Slides by equal shares in equal times, as ears expect it.
struct Sliding {
    float from, ratio, time;

    Sliding(const Slide& slide, SoundChance& chance, float noteHz) {
        float spread = 1 + slide.from.spread * chance.next();
        from = slide.from.value * spread * (slide.from.timesNote ? noteHz : 1);
        ratio = slide.to.value * spread * (slide.to.timesNote ? noteHz : 1) / from;
        time = slide.time;
    }
    float at(float seconds) const {
        return time <= 0 || ratio == 1 ? from : from * std::pow(ratio, std::min(seconds / time, 1.f));
    }
};

void addAt(std::vector<float>& out, size_t start, const std::vector<float>& in, float level, bool wrap) {
    for (size_t i = 0; i < in.size(); i++) {
        size_t place = start + i;
        if (place >= out.size()) {
            if (!wrap) return;
            place %= out.size();
        }
        out[place] += in[i] * level;
    }
}

// A hand on the bar: after `hold` seconds the sound dies within `fade`.
void damp(std::vector<float>& samples, float hold, float fade) {
    auto start = std::min(samples.size(), size_t(hold * sampleRate));
    samples.resize(std::min(samples.size(), start + size_t(fade * sampleRate)));
    float level = 1, fall = std::pow(0.001f, step / fade);
    for (size_t i = start; i < samples.size(); i++) samples[i] *= level *= fall;
}

// What a stroke consists of: its tone with the overtones, or noise. Each dies away at its own pace.
class Tones {
public:
    Tones(const SoundLayer& layer, float fade, uint32_t noiseSeed) : shape(layer.shape), noise(noiseSeed) {
        add({1}, fade);
        if (shape != SoundLayer::Sine) return;
        for (const Overtone& overtone : layer.overtones) add(overtone, fade);
    }
    float next(float hz, bool isFading) {
        float value = 0;
        for (Tone& tone : tones) {
            const float dt = hz * tone.ratio * step;
            if (shape == SoundLayer::Noise)
                value = noise.next() * tone.level;
            else if (dt < 0.45f && tone.level > 0.0003f)
                value += tone.level * wave(shape, tone.phase, dt);
            tone.phase += dt;
            tone.phase -= std::floor(tone.phase);
            if (isFading) tone.level *= tone.fall;
        }
        return value;
    }
    void restartNoise(uint32_t seed) { noise = SoundChance(seed); }

private:
    struct Tone {
        float ratio, level, fall; // the part of its level that it keeps from sample to sample
        float phase = 0;
    };
    void add(const Overtone& tone, float fade) {
        tones.push_back({tone.ratio, tone.level, fade > 0 ? std::pow(0.001f, step / (fade * tone.fade)) : 1});
    }

    SoundLayer::Shape shape;
    SoundChance noise;
    std::vector<Tone> tones;
};

std::vector<float> renderStroke(const SoundLayer& layer, float noteHz, SoundChance& chance, float loop) {
    const Slide& choice = layer.pitches[chance.index(layer.pitches.size())];
    Sliding pitch(choice, chance, noteHz);
    if (layer.part) {
        std::vector<float> samples = renderSound(*layer.part, pitch.from, uint32_t(chance.index(1000)));
        if (layer.fade.value > 0) damp(samples, layer.hold.value, layer.fade.value);
        return samples;
    }

    Sliding cutoff(layer.cutoff, chance, noteHz);
    float attack = std::max(chance.draw(layer.attack), 0.0005f), hold = chance.draw(layer.hold);
    float fade = chance.draw(layer.fade);
    // Small bars stop sooner than big ones.
    if (choice.from.timesNote) fade *= std::clamp(std::pow(262 / pitch.from, 0.4f), 0.4f, 1.f);

    // A sound without an end goes round twice, and the second round is kept: by then every filter has settled, so that
    // its end runs on into its beginning.
    bool endless = loop > 0 && hold + fade == 0;
    auto round = size_t(std::lround(loop * sampleRate));
    size_t count = endless ? 2 * round : size_t((attack + hold + fade) * sampleRate) + 1;
    auto fitted = [&](float hz) { return endless ? std::max(std::round(hz * loop), 1.f) / loop : hz; };
    uint32_t noiseSeed = uint32_t(chance.index(1 << 20));
    Tones tones(layer, fade, noiseSeed);
    Filter filter;
    std::vector<float> samples(count);
    float hz = 0;
    for (size_t i = 0; i < count; i++) {
        float t = float(i) * step;
        if (i % 16 == 0) {
            hz = fitted(pitch.at(t));
            if (layer.wobbleDepth > 0) hz *= 1 + layer.wobbleDepth * sine(t * fitted(layer.wobbleRate));
            if (layer.filter) filter.set(cutoff.at(t), layer.resonance);
        }
        if (endless && i == round) tones.restartNoise(noiseSeed);
        float value = tones.next(hz, t > attack + hold);
        if (layer.filter) value = filter.run(layer.filter, value);
        if (!endless && t < attack) value *= t / attack;
        if (layer.trembleDepth > 0)
            value *= 1 - layer.trembleDepth * (0.5f + 0.5f * sine(t * fitted(layer.trembleRate)));
        samples[i] = value;
    }
    if (endless)
        samples.erase(samples.begin(), samples.begin() + std::ptrdiff_t(round));
    else // What is left after the fade is too soft to hear, but cut off it would still tick.
        for (size_t i = 0; i < std::min<size_t>(count, 64); i++) samples[count - 1 - i] *= float(i) / 64;
    return samples;
}

void addRoom(std::vector<float>& samples, float share, bool wrap) {
    Room room;
    // The echoes of an endless sound's end are still there when it begins again.
    if (wrap)
        for (float sample : samples) room.run(sample);
    for (float& sample : samples) sample += share * room.run(sample).left;
}

} // namespace

std::vector<float> renderSound(const SoundRecipe& recipe, float noteHz, uint32_t take) {
    SoundChance chance(take + 1);
    std::vector<float> samples(size_t(std::lround(recipe.length() * sampleRate)));
    bool wrap = recipe.loop > 0;
    for (const SoundLayer& layer : recipe.layers) {
        float start = chance.draw(layer.at), level = chance.draw(layer.level);
        for (int i = 0; i < layer.repeat; i++) {
            addAt(samples, size_t(start * sampleRate), renderStroke(layer, noteHz, chance, recipe.loop), level, wrap);
            start += chance.draw(layer.every);
            level *= layer.sink;
        }
    }
    if (recipe.room > 0) addRoom(samples, recipe.room, wrap);
    return samples;
}
