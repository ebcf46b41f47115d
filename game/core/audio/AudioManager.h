// Plays every sound and all music of the game, on players that are used again and again.
//
//   AudioManager::Play(_sfxOpen, false);                            once, and forgotten
//   _asWind = AudioManager::Play(_sfxWind, true); ... _asWind->Stop();   until it is stopped
#pragma once
#include <set>

#include "engine/audio/AudioSource.h"
#include "engine/base/CValue.h"
#include "engine/tween/Tween.h"
#include "game/core/components/SingletonComponent.h"

class AudioConfig;

// One player. Once stopped it may play somebody else's sound: whoever stops it lets go of it.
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

class AudioManager : public SingletonComponent<AudioManager> {
    COMPONENT(AudioManager, SingletonComponent<AudioManager>)
public:
    // None, and nothing is heard, without a config or a clip, and while the game quits.
    static Ref<AudioScript> Play(Ref<AudioConfig> config, bool loop);
    static Ref<AudioScript> Play(Ref<AudioConfig> config, vec3 position, bool loop);
    // Once, from where somebody stands; of bystanders softly or not at all.
    static void PlayOf(const SceneObject& somebody, Ref<AudioConfig> config);

    // The player's settings: all that plays follows them at once.
    static CValue<float> volumeMusic, volumeSound;

    // Given, and not called by the game yet
    static void ReturnPool(Ref<AudioScript> audioScript);

private:
    void onFrame() override;
    Ref<AudioScript> Take();

    std::vector<Ref<AudioScript>> _pool;
    std::set<Ref<AudioScript>> _activeAudioScripts;
    float _busy = 0; // the player, from 0 to 1
};

// For handles that may be empty.
namespace AudioScriptExtensions {
void StopIfClip(Ref<AudioScript> asScript, Ref<AudioConfig> config);
bool IsClip(Ref<AudioScript> asScript, Ref<AudioConfig> config);
} // namespace AudioScriptExtensions
