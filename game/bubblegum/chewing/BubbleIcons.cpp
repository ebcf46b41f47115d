#include "game/bubblegum/chewing/BubbleIcons.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Image.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/toolkit/extensions/Numbers.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(ItemIconVisual) { NEEDED(icon, countText) }
DESCRIBE(BubbleIconSpawner) {
    NEEDED(bubbleIconPrototype, spawnArea)
    FIELDS(useRandomPosition)
    OPERATIONS(SpawnBubbleIcon)
    d.ignored("debugSpawning"); // lines in the log
}

void ItemIconVisual::InitializeAndAnimate(vec3 position, int count, const Sprite& sprite) {
    object().setLocalPosition(position);
    icon->setSprite(sprite);
    countText->setText("+" + Jorrin::JorrinFramework::ExtensionMethods::ToShorthand(count, 1));
    PlayAnimation();
}

// Clearly lower than where the last one has risen to by now: over or beside it, two numbers would read as one.
vec3 BubbleIconSpawner::GetRandomSpawnPosition() {
    constexpr float around = 100, higher = 15; // canvas units, than where the last one began
    _lastHeight = effectRandom.range(-around, std::min(around, _lastHeight + higher));
    return {effectRandom.range(-around, around), _lastHeight, 0};
}

void BubbleIconSpawner::SpawnBubbleIcon(Events::BubbleSpawnData data) {
    const float full = PlayerData::PlayerDataManager::Instance()->FullShare();
    spawnArea->setLocalScale(vec3(lerp(1, 1.6f, full)));
    const vec3 position = useRandomPosition ? GetRandomSpawnPosition() : vec3(data.spawnPosition, 0);
    if (Ref<SceneObject> icon = World::instantiate(bubbleIconPrototype, spawnArea))
        icon->get<ItemIconVisual>()->InitializeAndAnimate(position, data.bubbleCount, data.bubbleIcon);
}

} // namespace Game::Pelodrin::Chewing
