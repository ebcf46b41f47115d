// News of bubbles that were just blown.
#pragma once
#include "game/toolkit/events/PayloadAdapters.h"

namespace Game::Pelodrin::Chewing::Events {

struct BubbleSpawnData {
    RECORD(BubbleSpawnData)
    vec2 spawnPosition{0};
    int bubbleCount = 0; // all that the chew gave, also when not all found room
    Sprite bubbleIcon;   // of the gum
};

class BubbleSpawnDataEventChannelSO : public Jorrin::JorrinFramework::GenericEventChannelSO<BubbleSpawnData> {
    ASSET(BubbleSpawnDataEventChannelSO, GenericEventChannelSO)
};

// Hands its parts on one by one, too.
class BubbleSpawnDataPayloadAdapter : public Jorrin::JorrinFramework::GenericPayloadAdapter<BubbleSpawnData> {
    COMPONENT(BubbleSpawnDataPayloadAdapter, GenericPayloadAdapter)
    void HandleEachDataTypeInPayload(const BubbleSpawnData& payload) override;

    SceneEventWith<vec2> onSpawnPosition;
    SceneEventWith<int> onBubbleCount;
    SceneEventWith<Sprite> onBubbleIcon;
};

} // namespace Game::Pelodrin::Chewing::Events
