/*
 * Describes the news of a spawned bubble, and splits it into three events, for position, count and
 * picture, so that a listener can take just one part.
 */
#include "game/bubblegum/chewing/BubbleSpawn.h"

namespace Game::Pelodrin::Chewing::Events {

DESCRIBE(BubbleSpawnData) { FIELDS(spawnPosition, bubbleCount, bubbleIcon) }
DESCRIBE(BubbleSpawnDataEventChannelSO) {}
DESCRIBE(BubbleSpawnDataPayloadAdapter) { FIELDS(onSpawnPosition, onBubbleCount, onBubbleIcon) }

void BubbleSpawnDataPayloadAdapter::HandleEachDataTypeInPayload(const BubbleSpawnData& payload) {
    onSpawnPosition(payload.spawnPosition);
    onBubbleCount(payload.bubbleCount);
    onBubbleIcon(payload.bubbleIcon);
}

} // namespace Game::Pelodrin::Chewing::Events
