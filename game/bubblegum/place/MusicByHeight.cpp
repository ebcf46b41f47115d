/*
 * Picks one of two cues by the player's height and starts it only when the choice changes.
 */
#include "game/bubblegum/place/MusicByHeight.h"

namespace Game::Pelodrin {

DESCRIBE(MusicByHeight) { NEEDED(player, height, below, above) }

void MusicByHeight::onFrame() {
    auto wanted = player->position().y < height ? below : above;
    if (wanted == _playing) return;
    _playing = wanted;
    wanted->PlayAudioCue();
}

} // namespace Game::Pelodrin
