// Something that can be played: a sound or a piece of music, written as a text file in content/sounds or content/music.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/describe/Kinds.h"

struct ClipBuffers;
struct Score;
struct SoundRecipe;

// Its length is known at once; its sounds are made when it is first heard.
class AudioClip {
public:
    // The same clip for all who hold it, by address: "sounds/button". None, and an error in the log, when it is
    // missing.
    static std::shared_ptr<AudioClip> load(const std::string& address);
    // A new one, read from its file again; for checks.
    static std::shared_ptr<AudioClip> read(const std::string& address);

    const std::string& name() const { return address; }
    float length() const; // seconds

    // One of the two is there.
    const SoundRecipe* recipe() const { return sound.get(); }
    const std::shared_ptr<const Score>& score() const { return music; }

    // Makes the samples of a sound, one set for each take: from -32767 to 32767.
    using Samples = std::vector<int16_t>;
    Samples render(size_t take) const;
    std::vector<Samples> render() const;

    // Moved on by the mixer whenever it is heard.
    struct {
        size_t take = 0;
        int step = 0;
        double start = -1;
        float gain = 0;
    } last;
    std::shared_ptr<ClipBuffers> buffers; // what the output made of the samples

private:
    std::string address;
    std::shared_ptr<const SoundRecipe> sound;
    std::shared_ptr<const Score> music;
};

// A field that content fills with an address.
template<> struct Kind<std::shared_ptr<AudioClip>> {
    static bool read(std::shared_ptr<AudioClip>& f, const Value& v, Reading& r);
    static Value write(const std::shared_ptr<AudioClip>& f) { return f ? Value(f->name()) : Value(); }
};
