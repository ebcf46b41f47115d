/*
 * Plays one clip at a time on its object's audio source and goes back to the manager afterwards.
 * Play copies the config's settings to the source, works out the volume and starts it. A sound
 * that doesn't loop gets a delayed call to Stop after the clip's length, while a loop runs until
 * somebody calls Stop or a matching StopIf. A change of either volume setting leads to
 * UpdateVolume.
 */
#include "game/core/audio/AudioScript.h"

#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioMixerFactory.h"

DESCRIBE(AudioScript) {
    FIELDS(_config)
    OPERATIONS(Stop)
}

// Clips count as the same by name, even if they are two objects; an empty one matches nothing, not
// even another empty one.
static bool sameClip(const std::shared_ptr<AudioClip>& a, const std::shared_ptr<AudioClip>& b) {
    return a && b && a->name() == b->name();
}

void AudioScript::onCreate() {
    AudioManager::volumeSound.eventValueChanged.add(this, &AudioScript::UpdateVolume);
    AudioManager::volumeMusic.eventValueChanged.add(this, &AudioScript::UpdateVolume);
}

Ref<AudioSource> AudioScript::audioSource() const {
    if (!_audioSource) _audioSource = get<AudioSource>();
    return _audioSource;
}

void AudioScript::Play(Ref<AudioConfig> config, bool loop) {
    Ref<AudioSource> source = audioSource();
    if (!config || !config->clip() || !source) return;
    _config = config;
    source->clip = config->clip();
    source->loop = loop;
    source->minDistance = config->distance().x;
    source->maxDistance = config->distance().y;
    source->spatialBlend = config->is3D() ? 1 : 0;
    source->group =
        config->Group() == AudioGroupType::None ? AudioGroup::None : AudioMixerFactory::GetGroup(config->Group());
    source->pitch = 1; // whoever had the player before may have changed these two
    source->setEnabled(true);
    UpdateVolume();
    source->play();

    // A timer left from an earlier Play on this player would cut the new sound short.
    _tween.kill();
    if (!loop) _tween = delayedCall(config->clip()->length(), [this] { Stop(); }).endWith(this);
}

void AudioScript::Stop() {
    if (AudioManager::IsDestroyed()) return;
    _tween.kill();
    if (Ref<AudioSource> source = audioSource()) source->stop();
    // This comes last, as the manager may switch the object off, destroy it or hand it to somebody
    // else from here on.
    AudioManager::ReturnPool(this);
}

void AudioScript::StopIf(const std::shared_ptr<AudioClip>& clip) {
    if (_config && sameClip(_config->clip(), clip) && audioSource()->isPlaying()) Stop();
}
void AudioScript::StopIf(Ref<AudioConfig> config) {
    if (config) StopIf(config->clip());
}

void AudioScript::UpdateVolume() {
    Ref<AudioSource> source = audioSource();
    if (!_config || !source) return;
    const auto& global =
        _config->audioType() == AudioType::Music ? AudioManager::volumeMusic : AudioManager::volumeSound;
    // A scale of 0.5 with the setting at 0.8 gives 0.4. It is worked out afresh rather than
    // multiplied onto the old volume, so repeated changes don't pile up.
    source->volume = _config->volumeScale() * global.value();
    source->mute = source->volume <= 0;
}

void AudioScriptExtensions::StopIfClip(Ref<AudioScript> asScript, Ref<AudioConfig> config) {
    if (asScript) asScript->StopIf(config);
}
bool AudioScriptExtensions::IsClip(Ref<AudioScript> asScript, Ref<AudioConfig> config) {
    return asScript && asScript->config() && config && sameClip(asScript->config()->clip(), config->clip());
}
