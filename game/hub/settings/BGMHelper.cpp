/*
 * Switches the music from one track to the next. Play() leaves a clip that is on already alone;
 * otherwise it stops the old player and hands the new one to Begin(), which also gives it the
 * current pitch. The config outlives a stop, so that Continue() can start it again.
 */
#include "game/hub/settings/BGMHelper.h"

#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"

DESCRIBE(BGMStarter) { FIELDS(_bgm) }

namespace BGMHelper {

// Stop() leaves it set; without that Continue() would have nothing to start.
static Ref<AudioConfig> _bgm;      // asked for last
static Ref<AudioConfig> _cacheBGM; // the scene's own
static Ref<AudioScript> _asBGM;    // that plays it; none while there is silence
static float _pitch = 1;

float Pitch() { return _pitch; }

static void Begin(Ref<AudioConfig> config, Ref<AudioScript> player) {
    _bgm = config;
    _asBGM = player;
    if (_asBGM) _asBGM->audioSource()->pitch = _pitch;
}

void PlayBGM(Ref<AudioConfig> config) {
    _cacheBGM = config;
    Play(config);
}
void Play(Ref<AudioConfig> config) {
    if (AudioScriptExtensions::IsClip(_asBGM, config)) return;
    Stop();
    Begin(config, AudioManager::Play(config, true));
}
void Play(Ref<AudioConfig> config, vec3 position) {
    if (AudioScriptExtensions::IsClip(_asBGM, config)) return;
    Stop();
    Begin(config, AudioManager::Play(config, position, true));
}

void Stop() {
    // Emptied before the player is stopped, so a second Stop() finds none and does nothing.
    if (Ref<AudioScript> player = std::exchange(_asBGM, nullptr)) player->Stop();
}
void StopTemporarily() { Stop(); }
void Continue() {
    if (_bgm) Play(_bgm);
}
void BackToDefaultBGM() { Stop(); }
void StopIf(Ref<AudioConfig> config) {
    AudioScriptExtensions::StopIfClip(_asBGM, config);
    _asBGM = nullptr;
}
void FallbackBGM() {
    if (!_cacheBGM) return;
    // Before Play(), because Begin() gives the stored pitch to the new player.
    SetPitch(1);
    Play(_cacheBGM);
}

void SetPitch(float pitch) {
    _pitch = pitch;
    if (_asBGM && _asBGM->audioSource()->isPlaying()) _asBGM->audioSource()->pitch = pitch;
}

} // namespace BGMHelper
