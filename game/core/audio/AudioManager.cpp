/*
 * Hands out sound players and takes them back for reuse. Play takes an idle player from the pool
 * or builds one below the manager's own object, starts it and gives it to the caller; it comes
 * back through ReturnPool. The active set holds the players that are out, and it decides whether a
 * return counts. Each frame, touches are also turned into one measure of activity for the mixer.
 */
#include "game/core/audio/AudioManager.h"

#include "engine/audio/AudioMixer.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioScript.h"
#include "game/core/audio/Bystander.h"

DESCRIBE(AudioManager) {}

CValue<float> AudioManager::volumeMusic{1};
CValue<float> AudioManager::volumeSound{1};

Ref<AudioScript> AudioManager::Play(Ref<AudioConfig> config, bool loop) {
    Ref<AudioManager> manager = config && config->clip() ? Instance() : nullptr;
    if (!manager) return {};
    Ref<AudioScript> player = manager->Take();
    player->Play(config, loop);
    return player;
}

Ref<AudioScript> AudioManager::Play(Ref<AudioConfig> config, vec3 position, bool loop) {
    Ref<AudioScript> player = Play(config, loop);
    if (player) player->object().setPosition(position);
    return player;
}

void AudioManager::PlayOf(const SceneObject& somebody, Ref<AudioConfig> config) {
    const float loudness = Bystander::LoudnessOf(somebody);
    Ref<AudioScript> player = loudness > 0 ? Play(config, somebody.position(), false) : nullptr;
    if (player) player->audioSource()->volume *= loudness;
}

// Whoever plays along brings in the music's drums, then claps and answers. They leave again while he rests.
void AudioManager::onFrame() {
    constexpr float touch = 0.15f, held = 0.11f; // a second
    constexpr float rest = 5.5f;                 // seconds, until a third is left
    const float seconds = gameClock.unscaledDeltaTime;
    _busy += touch * float(std::ranges::count(Input::touches(), true, &Touch::began));
    if (Input::isBusy()) _busy += held * seconds;
    // After 5.5 seconds without touches about 0.37 of the value is left. Holding alone levels off
    // near 0.11 * 5.5 = 0.6, so only fresh touches bring it up to 1.
    _busy = std::min(_busy * std::exp(-seconds / rest), 1.f);
    AudioMixer::instance().setBusy(_busy);
}

Ref<AudioScript> AudioManager::Take() {
    Ref<AudioScript> player;
    // References to players destroyed in the meantime are empty; they are dropped until a living
    // one turns up.
    while (!player && !_pool.empty()) {
        player = _pool.back();
        _pool.pop_back();
    }
    if (!player) {
        Ref<SceneObject> object = SceneObject::create("AudioScript", &this->object());
        object->add<AudioSource>();
        player = object->add<AudioScript>();
    }
    player->object().setActive(true);
    _activeAudioScripts.insert(player);
    return player;
}

void AudioManager::ReturnPool(Ref<AudioScript> player) {
    constexpr size_t mostIdle = 50;
    Ref<AudioManager> manager = hasInstance() ? Instance() : nullptr;
    // Erasing gives 0 for a player that isn't out, so a second return can't put it into the pool
    // twice.
    if (!player || !manager || !manager->_activeAudioScripts.erase(player)) return;
    if (manager->_pool.size() >= mostIdle) return World::destroy(&player->object());
    player->object().setActive(false);
    manager->_pool.push_back(player);
}
