#include "game/dig/buried/UndergroundItem.h"

#include "engine/tween/TweenSteps.h"

DESCRIBE(UndergroundItemBase) {}

void UndergroundItemBase::OnSpawn() {
    Tween::killAll(&object());
    object().setLocalScale(vec3(1));
    isBeingDestroyed = false;
}

void UndergroundItemBase::OnTriggerEnterFunc(CVK_Character& character) {
    if (character.IsPlayer() && !isBeingDestroyed && Collect(character)) DestroyItem();
}

void UndergroundItemBase::DestroyItem() {
    isBeingDestroyed = true;
    sequence()
        .append(scaleTo(&object(), 1.35f, 0.15f).ease(Ease::OutBack))
        .append(scaleTo(&object(), 0, 0.15f).ease(Ease::InBack))
        .onComplete([this] { SpawnPool::Despawn(&object()); })
        .endWith(this);
}
