// Plays every sound and all music of the game, on players that are used again and again.
//
//   AudioManager::Play(_sfxOpen, false);                            once, and forgotten
//   _asWind = AudioManager::Play(_sfxWind, true); ... _asWind->Stop();   until it is stopped
#pragma once
#include <set>

#include "engine/base/CValue.h"
#include "game/core/components/SingletonComponent.h"

class AudioConfig;
class AudioScript;

class AudioManager : public SingletonComponent<AudioManager> {
    COMPONENT(AudioManager, SingletonComponent<AudioManager>)
public:
    // None, and nothing is heard, without a config or a clip, and while the game quits.
    static Ref<AudioScript> Play(Ref<AudioConfig> config, bool loop);
    static Ref<AudioScript> Play(Ref<AudioConfig> config, vec3 position, bool loop);
    // Once, from where somebody stands; of bystanders softly or not at all.
    static void PlayOf(const SceneObject& somebody, Ref<AudioConfig> config);

    // For players that have stopped; others may have them from now on.
    static void ReturnPool(Ref<AudioScript> audioScript);

    // The player's settings: all that plays follows them at once.
    static CValue<float> volumeMusic, volumeSound;

private:
    void onFrame() override;
    Ref<AudioScript> Take();

    std::vector<Ref<AudioScript>> _pool;
    std::set<Ref<AudioScript>> _activeAudioScripts;
    float _busy = 0; // the player, from 0 to 1
};
