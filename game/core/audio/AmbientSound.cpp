/*
 * Chooses its way once, at the first frame: a longest pause above 0 starts a chain of single
 * sounds, otherwise one loop begins and is kept in `_playing` for onDestroy to stop.
 */
#include "game/core/audio/AmbientSound.h"

#include "engine/base/Random.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"

DESCRIBE(AmbientSound) { FIELDS(_sound, _pause) }

void AmbientSound::onFirstFrame() {
    if (_pause.y > 0)
        PlayLater();
    else
        _playing = AudioManager::Play(_sound, object().position(), true);
}

void AmbientSound::onDestroy() { AudioScriptExtensions::StopIfClip(_playing, _sound); }

void AmbientSound::PlayLater() {
    // Each round draws a new pause, counted from the start of the last sound and not from its end.
    // Binding the call to this component ends the chain with it.
    delayedCall(effectRandom.range(_pause), [this] {
        AudioManager::Play(_sound, object().position(), false);
        PlayLater();
    }).endWith(this);
}
