// What the player has just been given flies into its counter. One for each kind of item that has a counter.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "game/bubblegum/items/ItemSO.h"
#include "game/toolkit/audio/AudioCue.h"
#include "game/toolkit/events/EventChannels.h"
#include "game/toolkit/ui/ItemIconUIUpdater.h"
#include "game/toolkit/ui/UIGroupSpawner.h"

namespace Game::Pelodrin::Selling {

// Tells everywhere what was given, and how much of it.
class ItemCollectedEventChannelSO : public Jorrin::JorrinFramework::GenericEventChannelSO<Ref<Items::ItemSO>, int64_t> {
    ASSET(ItemCollectedEventChannelSO, GenericEventChannelSO)
};

class ItemCollectedVisual : public Component {
    COMPONENT(ItemCollectedVisual, Component)
public:
    void SpawnItemVisuals(Ref<Items::ItemSO> item, int64_t amount);
    void ShakeTarget(); // the counter

private:
    using ItemIcon = Jorrin::JorrinFramework::ItemIconUIUpdater;

    void onEnable() override;
    void onDisable() override;
    void onFirstFrame() override;
    void OnItemCollected(Ref<Items::ItemSO> item, int64_t amount);
    void Fly(Ref<ItemIcon> icon, std::function<void()> onArrival);

    Ref<ItemCollectedEventChannelSO> channel;
    Ref<Items::ItemSO> itemSO; // the only one it takes from the channel
    Ref<Jorrin::JorrinFramework::UIGroupSpawner> uiGroupSpawner;
    Ref<Template> itemIconPrototype;
    Ref<Rect> spawnArea;            // where they start, and lie
    Ref<Rect> itemCountUIContainer; // their counter
    int maxItemsToShow = 10;
    float coinSpawnDelay = 0.1f; // seconds
    Ref<Jorrin::JorrinFramework::Audio::AudioCue> coinCollectSfx;
    float shakeDuration = 0.3f, shakeStrength = 10; // seconds, units
    int shakeVibrato = 10;

    vec2 _originalItemCountUIPosition{0};
    Tween _shake;
};

} // namespace Game::Pelodrin::Selling
