#include "game/hub/settings/BGMHelper.h"

#include "game/core/audio/AudioManager.h"

DESCRIBE(BGMStarter) { FIELDS(_bgm) }

namespace BGMHelper {

static Ref<AudioConfig> _bgm;      // asked for last
static Ref<AudioConfig> _cacheBGM; // the scene's own
static Ref<AudioScript> _asBGM;    // that plays it
static float _pitch = 1;

float Pitch() { return _pitch; }

static void Begin(Ref<AudioConfig> config, Ref<AudioScript> player) {
    _bgm = config;
    _asBGM = player;
    if (_asBGM) _asBGM->audioSource()->pitch = _pitch;
}
static void StopPlayer() {
    if (_asBGM) _asBGM->Stop();
}

void PlayBGM(Ref<AudioConfig> config) {
    _cacheBGM = config;
    Play(config);
}
void Play(Ref<AudioConfig> config) {
    if (AudioScriptExtensions::IsClip(_asBGM, config)) return;
    StopPlayer();
    Begin(config, AudioManager::Play(config, true));
}
void Play(Ref<AudioConfig> config, vec3 position) {
    if (AudioScriptExtensions::IsClip(_asBGM, config)) return;
    StopPlayer();
    Begin(config, AudioManager::Play(config, position, true));
}

void Stop() {
    if (!_asBGM) return;
    _asBGM->audioSource()->pitch = 1;
    _asBGM->Stop();
    _asBGM = nullptr;
}
void StopTemporarily() { StopPlayer(); }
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
    _pitch = 1;
    Play(_cacheBGM);
}

void SetPitch(float pitch) {
    _pitch = pitch;
    if (_asBGM && _asBGM->audioSource()->isPlaying()) _asBGM->audioSource()->pitch = pitch;
}

} // namespace BGMHelper
