// One player of the AudioManager's. Once stopped it may play somebody else's sound: whoever stops it lets go of it.
#pragma once
#include "engine/audio/AudioSource.h"
#include "engine/tween/Tween.h"
#include "game/core/components/CachedComponent.h"

class AudioConfig;

class AudioScript : public CachedComponent {
    COMPONENT(AudioScript, CachedComponent)
public:
    void Play(Ref<AudioConfig> config, bool loop);
    void Stop();                                         // nothing happens when it has ended before
    void StopIf(const std::shared_ptr<AudioClip>& clip); // while it plays this one
    void StopIf(Ref<AudioConfig> config);
    Ref<AudioConfig> config() const { return _config; }
    Ref<AudioSource> audioSource() const; // callers may change its volume and pitch, or switch it off for a while

private:
    void onCreate() override;
    void onDestroy() override { _tween.kill(); }
    void UpdateVolume();

    Ref<AudioConfig> _config;
    mutable Ref<AudioSource> _audioSource;
    Tween _tween; // ends a sound that plays once
};

// For handles that may be empty.
namespace AudioScriptExtensions {
void StopIfClip(Ref<AudioScript> asScript, Ref<AudioConfig> config);
bool IsClip(Ref<AudioScript> asScript, Ref<AudioConfig> config);
} // namespace AudioScriptExtensions
