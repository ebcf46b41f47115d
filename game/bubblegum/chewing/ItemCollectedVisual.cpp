/*
 * Listens on a channel for its own kind of item and sends icons flying from the spawn area to the
 * counter. The large icon with the whole amount goes first; the spawner then brings the small
 * ones, and each of those shakes the counter and sounds when it lands. It listens only while
 * enabled, and notes the counter's place on the first frame so that shakes can bring it back
 * there.
 */
#include "game/bubblegum/chewing/ItemCollectedVisual.h"

#include "engine/scene/World.h"
#include "engine/ui/UiTweens.h"
#include "game/toolkit/extensions/Numbers.h"
#include "game/toolkit/ui/UIScaleFlyAnimators.h"

namespace Game::Pelodrin::Selling {

DESCRIBE(ItemCollectedEventChannelSO) {}
DESCRIBE(ItemCollectedVisual) {
    NEEDED(uiGroupSpawner, itemIconPrototype, spawnArea, itemCountUIContainer)
    FIELDS(channel, itemSO, maxItemsToShow, coinSpawnDelay, coinCollectSfx, shakeDuration, shakeStrength, shakeVibrato)
    OPERATIONS(SpawnItemVisuals, ShakeTarget)
    d.ignored("spawnRadiusMultiplier"); // the spawner says how far
}

void ItemCollectedVisual::onEnable() {
    if (channel) channel->OnEventRaised.add(this, &ItemCollectedVisual::OnItemCollected);
}
void ItemCollectedVisual::onDisable() {
    if (channel) channel->OnEventRaised.remove(this, &ItemCollectedVisual::OnItemCollected);
}
void ItemCollectedVisual::onFirstFrame() { _originalItemCountUIPosition = itemCountUIContainer->anchoredPosition(); }

void ItemCollectedVisual::OnItemCollected(Ref<Items::ItemSO> item, int64_t amount) {
    if (item == itemSO) SpawnItemVisuals(item, amount);
}

// A large one tells how many; smaller ones follow it.
void ItemCollectedVisual::SpawnItemVisuals(Ref<Items::ItemSO> item, int64_t amount) {
    // The limit includes the large icon: with 10, an amount of 3 gives one large and two small,
    // 500 gives one and nine. Zero or less shows nothing.
    const int shown = int(std::min<int64_t>(amount, maxItemsToShow));
    if (shown <= 0) return;
    Ref<SceneObject> area = &spawnArea->object();
    auto large = World::instantiate(itemIconPrototype, area)->get<ItemIcon>();
    large->UpdateUI(item->IconSprite(), Jorrin::JorrinFramework::ExtensionMethods::ToShorthand(amount, 1));
    large->object().setPosition(area->position());
    large->object().setLocalScale(vec3(2));
    Fly(large, {});

    uiGroupSpawner->numberOfObjects = shown - 1;
    // Item and area are captured by copy, because icons may come after this call has returned.
    uiGroupSpawner->SpawnMultipleUIsDelay(area->position(), coinSpawnDelay, [=, this](Ref<ItemIcon> icon) {
        icon->UpdateUI(item->IconSprite(), 0);
        icon->object().setParent(area);
        icon->object().setSiblingIndex(0);
        Fly(icon, [this] {
            ShakeTarget();
            if (coinCollectSfx) coinCollectSfx->PlayAudioCue();
        });
    });
}

void ItemCollectedVisual::Fly(Ref<ItemIcon> icon, std::function<void()> onArrival) {
    auto flight = icon->get<Jorrin::JorrinFramework::UIScaleFlyToTargetAnimator>();
    if (onArrival) flight->onElementReachedTarget.add(this, std::move(onArrival));
    flight->PlayAnimation(itemCountUIContainer->object().position());
}

void ItemCollectedVisual::ShakeTarget() {
    // Small icons start 0.1 seconds apart by default, while a shake with its return takes 0.5, so
    // the running one is killed first. That may leave the counter askew; the last step therefore
    // goes to the noted place, not to where this shake began.
    _shake.kill();
    _shake = sequence()
                 .append(shakePosition(&itemCountUIContainer->object(), vec3(shakeStrength, shakeStrength, 0),
                                       shakeDuration, shakeVibrato))
                 .append(anchoredTo(itemCountUIContainer, _originalItemCountUIPosition, 0.2f).ease(Ease::OutBack));
    _shake.endWith(itemCountUIContainer);
}

} // namespace Game::Pelodrin::Selling
